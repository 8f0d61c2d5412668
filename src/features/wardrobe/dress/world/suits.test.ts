import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { grant, ownedCount } from '#world/kit/goods';
import { addPartner, powerOf } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();

const LI = 101;
const [LANTERNS, LANTERN_SUIT] = [101, 500101];
const [TEA, TEA_SUIT] = [103, 500103];
/** Id of a suit without levels and stages, and id of the item that contains the whole suit. */
const [BOOKS, BOOK_SUIT] = [102, 500102];
const [THREAD, BROCADE, FIREWORK] = [200067, 200068, 200180];
const give = (id: number, count = 1): void => void grant(game.player, [{ id, count }]);
const feed = (refId: number, itemId: number, count: number) =>
  game.client.send(CmdCode.SuitLevelUp, { refId, items: [{ itemId, count }] });

it("raises a partner's power with clothes, complete suits and suit levels", async () => {
  addPartner(game.player, LI);
  const powers = [powerOf(game.player, LI)];
  const measure = (): unknown => powers.push(powerOf(game.player, LI));
  give(506101);
  measure();
  give(LANTERN_SUIT);
  measure();
  give(BROCADE, 2);
  await feed(LANTERNS, BROCADE, 2);
  measure();
  expect(powers).toEqual([...new Set(powers)].sort((a, b) => a - b));
});

it("requires the next stage to level up a suit beyond its stage's maximum", async () => {
  give(LANTERN_SUIT);
  give(BROCADE, 5);
  const { levelInfo } = await feed(LANTERNS, BROCADE, 4);
  expect(levelInfo).toMatchObject({ refId: LANTERNS, level: 3, stage: 0, curExp: 100 });
  await expect(feed(LANTERNS, BROCADE, 1)).rejects.toBeDefined();
  expect(ownedCount(game.player, BROCADE)).toBe(1);
  give(FIREWORK, 2);
  const staged = await game.client.send(CmdCode.SuitStageUp, { refId: LANTERNS });
  expect([staged.levelInfo?.stage, ownedCount(game.player, FIREWORK)]).toEqual([1, 0]);
  const all = await game.client.send(CmdCode.SuitLevelInfo, {});
  expect(all.levelInfo).toMatchObject([{ refId: LANTERNS, stage: 1 }]);
});

it.each([
  ['incomplete suit', LANTERNS, THREAD, 1],
  ['item of the wrong kind', TEA, FIREWORK, 1],
  ['more items than the player owns', TEA, THREAD, 9],
  ['no items', TEA, THREAD, 0],
  ['negative number of items', TEA, THREAD, -5],
])('takes no items when the level-up of a suit is refused: %s', async (_, suit, food, count) => {
  give(TEA_SUIT);
  give(THREAD, 5);
  give(FIREWORK, 5);
  await expect(feed(suit, food, count)).rejects.toBeDefined();
  expect([ownedCount(game.player, THREAD), ownedCount(game.player, FIREWORK)]).toEqual([5, 5]);
});

it('refuses to upgrade suits that have neither levels nor stages', async () => {
  give(BOOK_SUIT);
  give(THREAD, 9);
  give(FIREWORK, 9);
  await expect(feed(BOOKS, THREAD, 5)).rejects.toBeDefined();
  await expect(game.client.send(CmdCode.SuitStageUp, { refId: BOOKS })).rejects.toBeDefined();
  expect([ownedCount(game.player, THREAD), ownedCount(game.player, FIREWORK)]).toEqual([9, 9]);
});
