import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { createSeededRandom } from '#world/kit/chance';
import { outfitOf } from '#world/kit/clothes';
import { ownedCount } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { setStartLevel, startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

const [COIN, LEAF, DRESS] = [200112, 100037, 506141];
const AT_HOME = 1;

let world: World;
let hua: TestPlayer;
beforeAll(async () => {
  world = await startTestWorld({ resources });
  setStartLevel(world, 27);
  hua = await openGamePage({ address: world.url });
});
afterAll(async () => {
  await hua?.close();
  await world?.close();
});

const player = (): Player => [...world.online()][0]!;
it("keeps a dress from the wish tree in the player's outfit after a reload", async () => {
  vi.spyOn(Math, 'random').mockImplementation(createSeededRandom('wishes'));
  await hua.enters('hua');
  await hua.open('WishTreeView');
  await hua.reads('costTen', '10');
  await hua.taps('btnTen', 'btnOK');
  await hua.settle();
  await hua.scroll('boxDraw', 120, 20);
  await hua.sees('DressDetailView');
  await hua.taps('btnSkip');
  // If the new dress belongs to an outfit, a dialog about that outfit opens before the reward dialog.
  await expect
    .poll(
      async () => {
        const top = (await hua.views()).at(-1)!;
        if (top === 'DressClothingSuitDialog') await hua.closeView(top);
        return top;
      },
      { timeout: 30_000 },
    )
    .toBe('ItemRewardDialog');
  expect([ownedCount(player(), COIN), ownedCount(player(), LEAF), ownedCount(player(), DRESS)]).toEqual([0, 50, 1]);
  // The dress from the wish tree is second in the list, after the dress that every player starts with.
  const hanger = 'viewClothes/listClothes/1';
  await hua.taps('btnDress', 'listType/1', hanger, 'btnSave');
  await expect.poll(() => outfitOf(player()), { timeout: 30_000 }).toContain(DRESS);

  await hua.returns();
  await hua.open('WishTreeView');
  await hua.reads('lblCount', '再许 40 个愿，必得一件心愿衣裳');
  await hua.open('DressMainView', [AT_HOME]);
  await hua.taps('listType/1');
  // Wait for the check mark, which shows that the dress is worn.
  await hua.skin(`${hanger}/imgSelect`);
  expect(hua.errors).toEqual([]);
});
