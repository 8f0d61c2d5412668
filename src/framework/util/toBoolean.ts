/** Settings that arrive as text: "", "0", "false" and "NaN" mean no. */
export function toBoolean(value: unknown): boolean {
  if (typeof value === 'string') return !['', '0', 'false', 'NaN'].includes(value);
  if (typeof value === 'number') return value > 0;
  return Boolean(value);
}
