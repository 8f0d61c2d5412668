/** Converts a setting to a boolean. The texts "", "0", "false" and "NaN" are false. */
export function toBoolean(value: unknown): boolean {
  if (typeof value === 'string') return !['', '0', 'false', 'NaN'].includes(value);
  if (typeof value === 'number') return value > 0;
  return Boolean(value);
}
