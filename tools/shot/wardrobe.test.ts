import { expect, it } from 'vitest';
import { findMostSimilar, MIN_COLOUR_DISTANCE, wardrobeIcons } from './wardrobe';

it('draws icons of clothes and outfits that players can tell apart', async () => {
  const { names, apart } = findMostSimilar(await wardrobeIcons());
  expect(apart, names).toBeGreaterThanOrEqual(MIN_COLOUR_DISTANCE);
}, 60_000);
