/**
 * Maximum nesting depth of compared data. The arguments of views are never nested that deeply; the limit stops endless
 * recursion in data with circular references.
 */
const MAX_NESTING = 8;

/** Whether two values contain the same data, including nested objects. Two functions always count as equal. */
export function isSameData(one: unknown, other: unknown, depth = 0): boolean {
  if (Object.is(one, other) || (typeof one === 'function' && typeof other === 'function')) return true;
  if (!isObject(one) || !isObject(other) || depth === MAX_NESTING) return false;
  const keys = Object.keys(one);
  return keys.length === Object.keys(other).length && keys.every((key) => isSameData(one[key], other[key], depth + 1));
}

const isObject = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null;
