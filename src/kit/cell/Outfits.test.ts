import { beforeAll, expect, it } from 'vitest';
import { clock } from '#engine/Clock';
import { setUpViews } from '#tests/driver/setUpViews';
import { Outfits, type SavedOutfits } from './Outfits';

beforeAll(setUpViews);

const [RED, BLUE, GREEN] = [[1], [2], [3]];
const wardrobe = (favourite: number, ...all: number[][]): SavedOutfits => ({
  outfits: all.map((clothes) => ({ name: `${clothes}`, clothes })),
  favourite,
});
const soon = () => new Promise((done) => setTimeout(done));
const threeSeconds = () => {
  for (let i = 0; i < 31; i++) clock.step(100);
};

function open() {
  const box = new Outfits();
  const worn: (readonly number[])[] = [];
  box.wear = (clothes) => worn.push(clothes);
  return { box, worn };
}

it('shows the next outfit every three seconds until the player taps an arrow', async () => {
  const { box, worn } = open();
  await box.show(Promise.resolve(wardrobe(1, RED, BLUE, GREEN)));
  threeSeconds();
  threeSeconds();
  box.btnLeft.event('click');
  threeSeconds();
  await box.show(Promise.resolve(wardrobe(0, BLUE, RED)));
  threeSeconds();
  expect(worn).toEqual([BLUE, GREEN, RED, GREEN, BLUE]);
});

it.each([
  ['the first one if the favourite no longer exists', 5, [RED, BLUE], RED, true],
  ['the only one, without arrows', 0, [GREEN], GREEN, false],
  ['an empty one if none are saved', -1, [], [], false],
])('selects the outfit to show first: %s', async (_, favourite, all, first, hasArrows) => {
  const { box, worn } = open();
  await box.show(Promise.resolve(wardrobe(favourite, ...all)));
  expect([worn, box.visible]).toEqual([[first], hasArrows]);
});

it('resets the selected outfit when there are no saved outfits to show', async () => {
  const { box } = open();
  await box.show(Promise.resolve(wardrobe(1, RED, BLUE)));
  await box.show(null);
  expect(box.current).toBe(0);
});

it('ignores saved outfits that arrive after those of a newer request', async () => {
  const { box, worn } = open();
  const answers: ((one: SavedOutfits) => void)[] = [];
  for (let i = 0; i < 2; i++) void box.show(new Promise((done) => answers.push(done)));
  answers[1]!(wardrobe(0, RED));
  answers[0]!(wardrobe(0, BLUE));
  await soon();
  expect(worn).toEqual([RED]);
});
