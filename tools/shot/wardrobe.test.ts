import { expect, it } from 'vitest';
import { APART, closest, wardrobeIcons } from './wardrobe';

it('gives all clothes and outfits icons that players can tell apart', async () => {
  const { names, apart } = closest(await wardrobeIcons());
  expect(apart, names).toBeGreaterThanOrEqual(APART);
}, 60_000);
