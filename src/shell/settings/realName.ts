/** The weight of each digit of an identity number but the last. */
const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]
/** The last character, by the remainder of the weighted sum of the others when divided by 11. */
const checks = '10X98765432'

/** Whether this may be somebody's name: Chinese characters, or letters, digits and underscores. */
export function checkName(name: string): boolean {
  return /^([一-龥]+|\w+)$/.test(name)
}

/** Whether the check character of an identity number (GB 11643-1999) is right. */
export function verification(code: string): boolean {
  if (!/^\d{17}[\dXx]$/.test(code)) return false
  const sum = weights.reduce((sum, weight, index) => sum + weight * Number(code[index]), 0)
  return code[17]!.toUpperCase() === checks[sum % 11]
}
