import { beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { grant, ownedCount } from '#world/kit/goods';
import { addPartner, recalculatePower, talentsOf } from '#world/kit/partners';
import { loadRows } from '#world/kit/tables';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { bargainStageRef, bargainTypeRandomRef } from '../tables';

const [MONEY, PROPOSAL] = [100001, 100025];
const TEAM = [101, 102, 103, 104, 105];
const [S, SS] = [4, 5];

const stages = loadRows(bargainStageRef);
const tricks = loadRows(bargainTypeRandomRef);
const game = setUpPlayer();

const into = async (stageRefId: number) =>
  (await game.client.send(CmdCode.BargainIntoStage, { stageRefId })).stageInfo!;
const finish = (attackBoss: boolean) => game.client.send(CmdCode.BargainFinish, { attackBoss });
const stars = async () => (await game.client.send(CmdCode.BargainStageList, {})).stage.map(({ star }) => star);

/** Plays all rounds of a deal, always with the best card. Returns the score. */
async function playAll(stage = 1): Promise<number> {
  let info = await into(stage);
  while (info.count < stages.get(stage)!.count + info.addCount) {
    const [best] = info.trickRefId.map((id) => tricks.get(id)!).sort((a, b) => b.share - a.share);
    const { score } = info;
    info = (await game.client.send(CmdCode.BargainSelectTrick, { trickRefId: best!.refId })).stageInfo!;
    expect(info.score).toBe(score + best!.share);
    expect(new Set(info.trickRefId).size).toBe(4);
  }
  return info.score;
}

function makePartners(level: number): void {
  const { player } = game;
  for (const id of TEAM) addPartner(player, id);
  for (const talent of talentsOf(player)) Object.assign(talent, { level, onBattle: true });
  recalculatePower(player);
}

beforeEach(async () => {
  game.player.record.level = 15;
  // The server refills the player's proposals when it handles this request.
  await game.client.send(CmdCode.VipModuleChallengeCountList, {});
  expect(ownedCount(game.player, PROPOSAL)).toBe(5);
  grant(game.player, [{ id: MONEY, count: 10_000_000 }]);
});

it('resumes an unfinished deal without charging another proposal', async () => {
  makePartners(80);
  const begun = await into(1);
  const trickRefId = begun.trickRefId[0]!;
  const { stageInfo } = await game.client.send(CmdCode.BargainSelectTrick, { trickRefId });
  await expect(into(2)).rejects.toBeDefined();
  expect((await game.client.send(CmdCode.BargainInfo, {})).currStageRefId).toBe(1);
  expect(await into(1)).toEqual(stageInfo);
  expect(ownedCount(game.player, PROPOSAL)).toBe(4);
});

it('unlocks the next deal after a grade S', async () => {
  makePartners(80);
  await expect(into(2)).rejects.toBeDefined();
  const cards = await playAll();
  const unlocked = game.client.next(CmdCode.BargainStageUnlockBc);
  const { result, score, star, unlockStage, reward } = await finish(true);
  expect([result?.isVictory, Number(score), unlockStage]).toEqual([true, cards + 400, true]);
  expect(star).toBeGreaterThanOrEqual(S);
  expect(reward.length).toBeGreaterThan(0);
  expect((await unlocked).stageRefId).toEqual([2]);
  expect(await stars()).toEqual([star, 0]);
});

it('keeps the deal and its score after a lost boss battle', async () => {
  makePartners(1);
  await expect(finish(true)).rejects.toBeDefined();
  const cards = await playAll();
  const money = ownedCount(game.player, MONEY);
  const { result, star } = await finish(true);
  expect([result?.isVictory, star]).toEqual([false, 0]);
  expect(money - ownedCount(game.player, MONEY)).toBe(30_000);
  expect((await into(1)).score).toBe(cards);
  const { score } = await finish(false);
  expect(Number(score)).toBe(cards);
  await expect(finish(false)).rejects.toBeDefined();
});

it('refuses to finish a deal instantly before the player has reached grade SS', async () => {
  const sweep = (stageRefId: number, count = 2) => game.client.send(CmdCode.BargainFastFinish, { stageRefId, count });
  await expect(sweep(1)).rejects.toBeDefined();
  const { stars } = game.player.record.features.bargain as { stars: Record<number, number> };
  Object.assign(stars, { 1: SS, 5: SS, 6: 0 });
  game.player.record.level = 19;
  expect((await sweep(1)).reward).toHaveLength(2);
  expect((await sweep(6, 1)).reward).toHaveLength(1);
  expect(stars[6]).toBe(SS);
  expect(ownedCount(game.player, PROPOSAL)).toBe(2);
  await expect(sweep(1, 3)).rejects.toBeDefined();
});
