import { expect, it } from 'vitest';
import { share } from './share';

it.each([
  [999, 1500, 149],
  [10_000, 1, 1],
  [9_999, 1, 0],
  [-15, 5000, -8],
  // The product is too large for an exact number.
  [47_986_856_364_633, 9_169, 43_999_148_600_731],
])('calculates %i × %i / 10000 as %i', (value, tenThousandths, part) => {
  expect(share(value, tenThousandths)).toBe(part);
});
