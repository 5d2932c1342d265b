/** With a real minus sign: "+3°", "−4°", "0°". */
export function formatTrim(deg: number): string {
  const sign = deg > 0 ? "+" : deg < 0 ? "\u2212" : "";
  return `${sign}${Math.abs(deg)}°`;
}
