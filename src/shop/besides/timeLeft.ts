/** "3天6小时", or "6小时5分" on the last day. */
export function timeLeft(seconds: number): string {
  const left = Math.max(0, seconds)
  const [days, hours, minutes] = [left / 86_400, (left % 86_400) / 3600, (left % 3600) / 60].map(Math.floor)
  return days! > 0 ? `${days}天${hours}小时` : `${hours}小时${minutes}分`
}
