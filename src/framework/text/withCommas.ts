/** A whole number with commas. The device's own number formats would take a tenth of a second to load. */
export function withCommas(value: number): string {
  return String(value).replace(/\B(?=(\d{3})+$)/g, ',')
}
