import { expect, it } from 'vitest';
import { rows } from '#data/ref/rows';
import { sevenSignRef } from '#features/activities/sevenDaySign/tables';
import { vipLevelRef, vipLimitGiftRef } from '#features/payments/vip/tables';
import { mainTaskRef } from '#features/town/task/tables';
import { CmdCode } from '#protocol/codes';
import { activityFiles } from '#world/kit/activity/files';
import { BASE_CLOTHES, clothingRows, outfitOf, suitRows } from '#world/kit/clothes';
import { DIAMONDS, grant, items, ownedCount, resolveGoods } from '#world/kit/goods';
import { judgePlayerOutfit, requireWearable, scoreOutfit } from '#world/kit/judge';
import { botsOf, REGULAR_BOTS_PER_SERVER } from '#world/kit/people';
import { loadRows } from '#world/kit/tables';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { clothingStageRef } from '../tables';

const game = setUpPlayer();

const [HAIR, DRESS, SHOES] = [501012, 506101, 508012];
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const give = (...ids: number[]): void =>
  void grant(
    game.player,
    ids.map((id) => ({ id, count: 1 })),
  );

it.each([
  ['only basic clothes', BASE_CLOTHES, 0, 360],
  ['one piece that matches the contest', [HAIR, DRESS, SHOES], 1, 1110],
  ['a complete suit that matches the contest', LANTERNS, 3, 1782],
])('returns stars and score of an outfit: %s', (_, clothes, star, total) => {
  give(...LANTERNS);
  const verdict = judgePlayerOutfit(game.player, clothes, 700201);
  const sum = verdict.scoreInfo!.reduce((all, { score }) => all + Number(score), 0);
  expect([verdict.star, sum]).toEqual([star, total]);
});

it('judges an outfit by contest rules that are not in the design tables', () => {
  const stage = rows(clothingStageRef).get(700201)!;
  give(...LANTERNS);
  const strict = { ...stage, refId: 0, targetScoreRanges: '1782_1783#1783_0' };
  expect(judgePlayerOutfit(game.player, LANTERNS, strict).star).toBe(1);
  expect(scoreOutfit(LANTERNS, { ...strict, suggestStyleRefIds: '' })).toBe(0);
});

it.each([
  ['clothes that the player does not own', [HAIR, DRESS]],
  ['a dress together with a skirt', [HAIR, 506012, 504102, 505102]],
  ['only hair', [HAIR]],
])('refuses to save or judge an outfit: %s', async (_, clothingRefId) => {
  give(504102, 505102);
  const { ClothingSaveCustomizeInfo } = CmdCode;
  await expect(game.client.send(ClothingSaveCustomizeInfo, { index: 1, clothingRefId })).rejects.toBeDefined();
  expect(() => judgePlayerOutfit(game.player, clothingRefId, 700201)).toThrow();
});

it('completes a suit when the player receives its suit item', async () => {
  give(500101);
  expect(LANTERNS.map((piece) => ownedCount(game.player, piece))).toEqual([1, 1, 1, 1, 1]);
  expect(ownedCount(game.player, 500101)).toBe(0);
  const { info } = await game.client.send(CmdCode.ClothingSuitInfoList, {});
  expect(info).toMatchObject([{ refId: 101, canReward: true }]);
  await game.client.send(CmdCode.ClothingSuitReward, { refId: 101 });
  await expect(game.client.send(CmdCode.ClothingSuitReward, { refId: 101 })).rejects.toBeDefined();
});

it('sells slots for saved outfits up to the limit, at rising prices', async () => {
  const spent: number[] = [];
  game.player.record.items[DIAMONDS] = 1000;
  for (let i = 0; i < 5; i++) {
    const before = ownedCount(game.player, DIAMONDS);
    await game.client.send(CmdCode.ClothingUnlockIndex, {});
    spent.push(before - ownedCount(game.player, DIAMONDS));
  }
  expect(spent).toEqual([20, 40, 60, 100, 150]);
  await expect(game.client.send(CmdCode.ClothingUnlockIndex, {})).rejects.toBeDefined();
});

it('shows players in the saved outfit that they marked as their favourite', async () => {
  give(DRESS);
  const clothingRefId = [HAIR, DRESS, SHOES];
  await game.client.send(CmdCode.ClothingSaveCustomizeInfo, { index: 2, clothingRefId });
  await game.client.send(CmdCode.ClothingChooseFavorite, { index: 2 });
  const { clothingInfo } = await game.client.send(CmdCode.PlayerMansionInfo, {});
  expect(clothingInfo?.look?.clothingRefId).toEqual(clothingRefId);
  const looks = botsOf(game.player).map(outfitOf);
  for (const look of looks) requireWearable(look);
  expect(new Set(looks.map(String)).size).toBe(REGULAR_BOTS_PER_SERVER);
});

it('never rewards the same clothes twice in tasks, sign-in and VIP gifts', () => {
  const { tables } = activityFiles.get('firstCharge')!;
  const gifts = [
    ...[...loadRows(mainTaskRef), ...loadRows(sevenSignRef), ...loadRows(vipLimitGiftRef)].map(({ reward }) => reward),
    ...loadRows(vipLevelRef).map(({ rewardBuy }) => rewardBuy),
    ...(tables.firstChargeRef as { reward: string }[]).map(({ reward }) => reward),
  ];
  const suitOf = (id: number) => suitRows.get(Number(items.get(id)!.effectValue))?.clothingRefIds;
  const clothes = gifts
    .flatMap((gift) => resolveGoods(gift))
    .flatMap(({ id }) => (clothingRows.get(id) ? id : (suitOf(id) ?? [])));
  // Include the dress that the player buys for the first contest of the story.
  const all = [DRESS, ...clothes];
  expect(all.filter((id, index) => all.indexOf(id) !== index)).toEqual([]);
});
