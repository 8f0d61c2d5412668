/** The element whose range, both ends included, holds the value; -1 when none does. Ranges rise and don't overlap. */
export function binarySearch<T>(
  sorted: readonly T[],
  value: number,
  rangeOf: (element: T, index: number) => readonly [start: number, end: number],
): number {
  let low = 0;
  let high = sorted.length - 1;
  while (low <= high) {
    const middle = (low + high) >> 1;
    const [start, end] = rangeOf(sorted[middle]!, middle);
    if (end < value) low = middle + 1;
    else if (start > value) high = middle - 1;
    else return middle;
  }
  return -1;
}
