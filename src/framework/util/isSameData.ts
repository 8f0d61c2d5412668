/** Maximum depth of the comparison: deeper than the arguments of any view, and a limit for circular references. */
const MAX_NESTING = 8;

/** Deep equality of data. Any two functions count as equal, since callbacks are created again for each call. */
export function isSameData(one: unknown, other: unknown, depth = 0): boolean {
  if (Object.is(one, other) || (typeof one === 'function' && typeof other === 'function')) return true;
  if (!isObject(one) || !isObject(other) || depth === MAX_NESTING) return false;
  const keys = Object.keys(one);
  return keys.length === Object.keys(other).length && keys.every((key) => isSameData(one[key], other[key], depth + 1));
}

const isObject = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null;
