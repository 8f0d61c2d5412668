import { expect, it } from 'vitest';
import { APART, closest, wardrobeIcons } from './wardrobe';

it('shows no two pieces of clothing or suits that people would take for each other', async () => {
  const { names, apart } = closest(await wardrobeIcons());
  expect(apart, names).toBeGreaterThanOrEqual(APART);
}, 60_000);
