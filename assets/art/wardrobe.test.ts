import { describe, expect, it } from 'vitest';
import { rowsOf } from '../rowFiles';
import { garmentKinds } from './clothes/pieces';
import { garmentDesigns } from './wardrobe';

const rows = rowsOf<{ readonly refId: number; readonly typeRefId: number }>('ClothingRef');

describe('garment designs', () => {
  it('has a design for every garment of the clothing table', () => {
    const missing = rows.filter(({ refId, typeRefId }) => !garmentDesigns[garmentKinds[typeRefId - 1]!][refId % 1000]);
    expect(missing).toEqual([]);
  });

  it.each(garmentKinds)('has no two identical designs for garments of the kind "%s"', (kind) => {
    const cuts = Object.values(garmentDesigns[kind]).map((line) => {
      const { neck, sleeve, flare, length, ...rest } = line as Record<string, string>;
      return JSON.stringify(neck ? [neck, sleeve, flare, length] : [flare, length, rest]);
    });
    expect(new Set(cuts).size).toBe(cuts.length);
  });
});
