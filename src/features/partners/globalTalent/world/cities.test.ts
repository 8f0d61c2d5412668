/*
 * Plays through friendships by sending a client's requests to the game world and checking the
 * answers and the player's goods. The scenarios cover gifts and the friends they unlock, reward
 * boxes, and inviting soulmates home. Each one starts with `unlockFirstCity`, since there are no
 * friends or soulmates to work with before that.
 */
import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
import { grant, ownedCount, RENOWN } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const POSTCARD = 100052;
const [PAINTER, EMBROIDERER] = [106, 109];

const game = setUpPlayer();

/** Raises the player to level 16, which unlocks the first city. */
async function unlockFirstCity(): Promise<void> {
  grant(game.player, [{ id: RENOWN, count: 12_000 }]);
  // The new level takes effect some time after the renown is granted, so this waits until the
  // postcards have arrived. Later sums rely on these 5.
  await expect.poll(() => ownedCount(game.player, POSTCARD)).toBe(5);
}
const friends = async () =>
  (await game.client.send(CmdCode.GlobalTalentList, {})).talents.map(({ refId, levelVO, giftVO }) => [
    refId,
    levelVO!.intimacy,
    giftVO!.giftCount,
  ]);
/**
 * Without `refId` the request goes to all followed friends.
 */
const give = (refId?: number) => game.client.send(CmdCode.GlobalTalentGift, { refId });

it("unlocks further friends as gifts raise the intimacy with a city's soulmate", async () => {
  await unlockFirstCity();
  const { client, player, clock } = game;
  expect(await friends()).toEqual([[PAINTER, 0, 3]]);
  for (let i = 0; i < 3; i++) await give(PAINTER);
  await expect(give(PAINTER)).rejects.toBeDefined();
  // Three gifts bring 60 intimacy, so each counts double here: 3 × 20. They leave 5 - 3 = 2
  // postcards.
  expect([await friends(), ownedCount(player, POSTCARD)]).toEqual([[[PAINTER, 60, 0]], 2]);
  clock.advance(DAY);
  grant(player, [
    { id: POSTCARD, count: 20 },
    { id: 100002, count: 1000 },
  ]);
  await client.send(CmdCode.GlobalTalentBuyGiftStrength, { refId: PAINTER, count: 3 });
  // Nobody is followed yet, so a gift to all followed friends has no one to go to and is refused.
  await expect(give()).rejects.toBeDefined();
  await client.send(CmdCode.GlobalTalentFocus, { refId: PAINTER, focus: true });
  const { refId, talents } = await give();
  // The new day restores 3 gifts and 3 more were bought. All 6 are given at once: 60 + 6 × 20 =
  // 180.
  expect([refId, talents[0]!.levelVO]).toEqual([[PAINTER], expect.objectContaining({ level: 2, intimacy: 180 })]);
  await client.send(CmdCode.GlobalTalentFocus, { refId: PAINTER, focus: false });
  clock.advance(DAY);
  // This gift raises the intimacy from 180 to 200, for the painter and the soulmate alike.
  await give(PAINTER);
  expect((await friends()).map(([id]) => id)).toEqual([PAINTER, EMBROIDERER]);
});

it('lets the player claim each reward box of a friendship only once', async () => {
  await unlockFirstCity();
  const { client, player } = game;
  grant(player, [
    { id: POSTCARD, count: 20 },
    { id: 100002, count: 1000 },
  ]);
  const box = (level: number) => client.send(CmdCode.GlobalTalentLevelReward, { refId: PAINTER, level });
  // The friendship is still at level 1, so the box of level 2 is out of reach.
  await expect(box(2)).rejects.toBeDefined();
  const diamonds = ownedCount(player, 100002);
  const more = (count: number) => client.send(CmdCode.GlobalTalentBuyGiftStrength, { refId: PAINTER, count });
  await more(1);
  // The 3 gifts of the day plus 1 and 2 bought ones make 6.
  expect((await more(2)).giftVO).toMatchObject({ giftCount: 6, buyGiftCount: 3 });
  // The price rises with each extra gift of the day, even across separate requests.
  expect(diamonds - ownedCount(player, 100002)).toBe(20 + 40 + 60);
  // A fourth extra gift would exceed the limit of the player's VIP level.
  await expect(more(1)).rejects.toBeDefined();
  // Five gifts add 5 × 20 = 100 intimacy, enough for level 2.
  for (let i = 0; i < 5; i++) await give(PAINTER);
  const { reward } = await box(2);
  expect(reward.map(({ itemRefId, count }) => [itemRefId, Number(count)])).toEqual([
    [300_106, 10],
    [200_126, 2],
  ]);
  // Level 2 is already claimed, level 1 has no box to claim, and level 3 isn't reached yet.
  for (const level of [2, 1, 3]) await expect(box(level)).rejects.toBeDefined();
});

it('lets players invite home only soulmates that they have met', async () => {
  await unlockFirstCity();
  const { client, player, world } = game;
  const choose = (soulmateRefId: number) => client.send(CmdCode.SoulmateChooseFavorite, { soulmateRefId });
  const homeOf = (playerId: number) => client.send(CmdCode.OtherHomeInfo, { playerId });
  await expect(choose(2)).rejects.toBeDefined();
  expect((await homeOf(player.id)).soulmateInfo ?? null).toBeNull();
  await choose(1);
  expect((await client.send(CmdCode.SoulmateList, {})).favoriteRefId).toBe(1);
  expect((await homeOf(player.id)).soulmateInfo!.clothingRefId).toBe(400_101);

  const neighbours = [...world.players.values()].filter((one) => one.isNeighbour).slice(0, 60);
  const homes = await Promise.all(neighbours.map(({ id }) => homeOf(id)));
  // Neighbours below level 16 have no open city, so no soulmate is at their home.
  expect(homes.map(({ soulmateInfo }) => !!soulmateInfo)).toEqual(neighbours.map(({ record }) => record.level >= 16));
  expect(new Set(homes.map(({ soulmate }) => soulmate?.soulmateRefId)).size).toBeGreaterThan(2);
});
