/**
 * The game speaks only Chinese. This table is the fallback for what `zh` lacks, so it holds Chinese, too. The
 * text of digits is a placeholder that no window shows.
 */
export const phrases = {
  test: {
    loadTip1: '疯狂加载中，等一下呗!',
    loadTip2: '快加载好了!再等一下下!',
    confirmTip3: '请先阅读并同意游戏相关协议',
    saveTip: '1233333333333333333333333333333333333333',
  },
}
