import { beforeEach, expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { MINUTE } from '#world/Clock';
import { REFUSAL_CODE } from '#world/handlers';
import { MONEY, ownedCount } from '#world/kit/goods';
import { addPartner } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const POINTS = 100009;
const CARD = 200059;
const [TEAHOUSE, ROADWORK, THANKS, ERRAND] = [101, 106, 301, 203];
const [LI, STRANGER] = [101, 104];

const game = setUpPlayer();
beforeEach(() => {
  game.player.record.level = 15;
  game.player.record.items[MONEY] = 1_000_000;
});

const waiting = async () => {
  const { info, count } = await game.client.send(CmdCode.BuildingRandomEventInfo, {});
  return [info.find(({ buildingRefId }) => !buildingRefId)?.eventRefId, count];
};
const settle = (eventRefId: number, chooseRefId = 0) =>
  game.client.send(CmdCode.BuildingRandomEventComplete, { buildingRefId: 0, eventRefId, chooseRefId });

it('completes random events for the shop owner only in their order', async () => {
  expect(await waiting()).toEqual([TEAHOUSE, 5]);
  await expect(settle(ROADWORK, 1)).rejects.toBeDefined();
  await expect(settle(TEAHOUSE)).rejects.toBeDefined();
  game.player.record.items[MONEY] = 0;
  await expect(settle(TEAHOUSE, 1)).rejects.toMatchObject({ result: REFUSAL_CODE.notEnough });
  game.player.record.items[MONEY] = 3000;
  const answer = await settle(TEAHOUSE, 1);
  expect(answer).toMatchObject({ success: true, count: 4, nextEvent: { eventRefId: ROADWORK } });
  expect(ownedCount(game.player, MONEY)).toBe(40_000);
  expect(ownedCount(game.player, POINTS)).toBe(12);
  await settle(ROADWORK, 2);
  expect(await settle(THANKS)).toMatchObject({ success: true, count: 2 });
});

it('gives a smaller reward if a partner fails an errand', async () => {
  for (const [event, choice] of [
    [TEAHOUSE, 2],
    [ROADWORK, 2],
    [THANKS, 0],
    [104, 2],
  ] as const)
    await settle(event, choice);
  addPartner(game.player, LI);
  await expect(settle(ERRAND, STRANGER)).rejects.toBeDefined();
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.999);
  const { success, reward } = await settle(ERRAND, LI);
  expect([success, Number(reward[0]!.count)]).toEqual([false, 8]);
});

it('adds random events for the shop owner over time, up to a maximum', async () => {
  await settle(TEAHOUSE, 2);
  game.clock.advance(2 * MINUTE);
  expect(await waiting()).toEqual([ROADWORK, 5]);
  // New events arrive less often after the player's first three hours.
  Object.assign(game.player.record, { registerTime: game.clock.now() - 180 * MINUTE });
  game.clock.advance(45 * MINUTE);
  expect(await waiting()).toEqual([ROADWORK, 8]);
  game.clock.advance(600 * MINUTE);
  expect(await waiting()).toEqual([ROADWORK, 10]);
  game.player.record.items[CARD] = 2;
  await game.client.send(CmdCode.ItemUse, { itemRefId: CARD, useCount: 2, extParams: '' });
  expect(await waiting()).toEqual([ROADWORK, 12]);
});

it('completes all owner events at once only if this game feature is unlocked', async () => {
  addPartner(game.player, LI);
  const { reward } = await game.client.send(CmdCode.BuildingRandomEventOneKey, {});
  expect(ownedCount(game.player, POINTS)).toBe(Number(reward.find(({ itemRefId }) => itemRefId === POINTS)!.count));
  expect(await waiting()).toEqual([undefined, 0]);
  game.player.record.level = 9;
  await expect(game.client.send(CmdCode.BuildingRandomEventOneKey, {})).rejects.toBeDefined();
});
