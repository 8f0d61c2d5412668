import { expect, it } from 'vitest';
import { superFactoryRef } from '#features/business/superFactory/tables';
import { mainTaskRef } from '#features/town/task/tables';
import { CmdCode } from '#protocol/codes';
import { grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { godBonusOf } from './temple';

const [PLUM, ORCHID, MUM] = [1, 2, 4];
const [INCENSE, LAMPS, RENOWN] = [100098, 211401, 100004];
const TO_LEVEL_15 = 9700;
const TO_LEVEL_17 = 11_500;

const game = setUpPlayer();
const give = (id: number, count: number): void => void grant(game.player, [{ id, count }]);
const call = (refId: number) => game.client.send(CmdCode.FiveGodsUnlock, { refId });
const raise = (refId: number) => game.client.send(CmdCode.FiveGodsLevelUp, { refId });
const stageUp = (refId: number) => game.client.send(CmdCode.FiveGodsStageUp, { refId });

it('unlocks some gods for free at a player level, and others for a price', async () => {
  give(INCENSE, 500);
  await expect(call(MUM)).rejects.toBeDefined();
  give(RENOWN, TO_LEVEL_15);
  expect((await call(PLUM)).info).toMatchObject({ unlock: true, level: 0, stage: 1 });
  await expect(call(PLUM)).rejects.toBeDefined();
  await expect(call(ORCHID)).rejects.toBeDefined();
  expect(ownedCount(game.player, INCENSE)).toBe(500);
  await call(MUM);
  expect(ownedCount(game.player, INCENSE)).toBe(200);

  const news = game.client.next(CmdCode.FiveGodsConditionUnlockBc);
  give(RENOWN, TO_LEVEL_17 - TO_LEVEL_15);
  expect((await news).infos).toMatchObject([{ refId: ORCHID, conditionUnlock: true, unlock: false }]);
});

it("limits a god's level by the god's stage", async () => {
  give(RENOWN, TO_LEVEL_15);
  await expect(raise(PLUM)).rejects.toBeDefined();
  await call(PLUM);
  await expect(raise(PLUM)).rejects.toBeDefined();
  give(INCENSE, 30 + 40 + 50 + 60 + 70);
  for (const level of [1, 2, 3, 4]) expect((await raise(PLUM)).info?.level).toBe(level);
  await expect(raise(PLUM)).rejects.toBeDefined();
  expect([ownedCount(game.player, INCENSE), godBonusOf(game.player)]).toEqual([70, { money: 0, ratio: 400 }]);

  await expect(stageUp(PLUM)).rejects.toBeDefined();
  give(LAMPS, 100);
  await stageUp(PLUM);
  expect((await raise(PLUM)).info).toMatchObject({ level: 5, stage: 2 });
  await stageUp(PLUM);
  await expect(stageUp(PLUM)).rejects.toBeDefined();
  expect([ownedCount(game.player, LAMPS), godBonusOf(game.player)]).toEqual([60, { money: 0, ratio: 1200 }]);
});

it("gives enough incense for a god's first level-up through a main task", async () => {
  const [firstBatch] = loadRows(mainTaskRef).filter(({ finishCondition }) => finishCondition.type === 'factory');
  grant(game.player, resolveGoods(firstBatch!.reward));
  give(RENOWN, TO_LEVEL_15);
  await call(PLUM);
  expect((await raise(PLUM)).info?.level).toBe(1);
  const makes = loadRows(superFactoryRef).find(({ product1 }) => product1 === INCENSE)!;
  expect(game.player.record.level).toBeGreaterThanOrEqual(makes.level);
});
