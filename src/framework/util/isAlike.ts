/** Deeper than what views are opened with; what refers back to itself ends here. */
const DEEPEST = 8;

/** Whether both say the same. What they do isn't compared: functions are made anew wherever they are handed on. */
export function isAlike(one: unknown, other: unknown, depth = 0): boolean {
  if (Object.is(one, other) || (typeof one === 'function' && typeof other === 'function')) return true;
  if (!isObject(one) || !isObject(other) || depth === DEEPEST) return false;
  const keys = Object.keys(one);
  return keys.length === Object.keys(other).length && keys.every((key) => isAlike(one[key], other[key], depth + 1));
}

const isObject = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null;
