const videoSeconds = 3

/** Covers the page with a short "video" and tells whether it ran to its end: the player can close it early. */
export function playVideo(ended: (isWhole: boolean) => void): void {
  const cover = document.createElement('div')
  cover.className = 'video'
  cover.innerHTML = '<p>精彩内容播放中</p><b></b><button type="button">关闭</button>'
  const [, countdown, close] = cover.children as unknown as [Element, Element, HTMLButtonElement]
  let left = videoSeconds
  const end = (isWhole: boolean) => {
    window.clearInterval(timer)
    // Stays for a moment, unseen: the second tap of a double tap must not reach the game.
    close.onclick = null
    cover.style.opacity = '0'
    window.setTimeout(() => cover.remove(), 300)
    ended(isWhole)
  }
  const count = () => {
    countdown.textContent = String(left)
    if (left-- === 0) end(true)
  }
  const timer = window.setInterval(count, 1000)
  close.onclick = () => end(false)
  count()
  document.body.append(cover)
}
