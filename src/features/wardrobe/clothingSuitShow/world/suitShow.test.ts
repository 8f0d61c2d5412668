import { describe, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { HOUR, MINUTE } from '#world/Clock';
import { suitRows } from '#world/kit/clothes';
import { blockPlayer } from '#world/kit/friends';
import { ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import type { Player } from '#world/Player';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();

const [TOKENS, LEVEL] = [205015, 26];
const WEEK = 7 * 24 * HOUR;
/**
 * Theme for suits of type 1, and its display stands: `FIRST` and `SECOND` are theme stands, `FREE` takes suits of any
 * type.
 */
const GIRLS = 1;
const [FIRST, SECOND, FREE] = [1, 2, 3];
/** Suit ids. `FIREFLIES` and `ROSE` fit the theme, `TEA` doesn't. */
const [FIREFLIES, ROSE, TEA] = [106, 111, 103];

function give(player: Player, ...ids: readonly number[]): void {
  for (const piece of ids.flatMap((id) => suitRows.get(id)!.clothingRefIds)) player.record.items[piece] = 1;
}

const info = () => game.client.send(CmdCode.ClothingSuitShowInfo, {});
const collectIncome = () => game.client.send(CmdCode.ClothingSuitShowGainReward, {});
const fillSeats = () => game.client.send(CmdCode.ClothingSuitShowOneKeyPutOn, { type: GIRLS });
const putOnSeat = (seatId: number, suitRefId: number, targetId = 0) =>
  game.client.send(CmdCode.ClothingSuitShowPutOn, { type: GIRLS, seatId, suitRefId, targetId });
const borrow = (targetId: number, suitRefId: number) =>
  game.client.send(CmdCode.ClothingSuitShowAskForHelp, { targetId, suitRefId });

/** Gives the player these complete suits, and unlocks the suit show at noon of the first day of the theme `GIRLS`. */
async function startShow(...ids: readonly number[]): Promise<void> {
  while ((await info()).globalInfo!.type !== GIRLS) game.clock.leap(WEEK);
  game.player.record.level = LEVEL;
  give(game.player, ...ids);
  await info();
}

const uncollectedIncome = async () => Number((await info()).rewards[0]!.count);

it('pays income for the suits on display, up to the limit', async () => {
  await startShow(FIREFLIES, ROSE, TEA);
  game.clock.leap(10 * MINUTE);
  const { showInfo, rewards } = await fillSeats();
  expect(showInfo!.seatInfos.map(({ suitRefId }) => suitRefId)).toEqual([ROSE, FIREFLIES, TEA]);
  expect(Number(rewards[0]!.count)).toBe(1000);
  game.clock.leap(10 * MINUTE);
  expect(await uncollectedIncome()).toBe(1000 + 10 * 141);
  game.clock.leap(9 * HOUR);
  const full = 1000 + 470 * 141;
  expect([await uncollectedIncome(), Number((await info()).accRewardTime)]).toEqual([full, 480]);
  const { reward, accRewardTime } = await collectIncome();
  expect([Number(reward[0]!.count), Number(accRewardTime), ownedCount(game.player, TOKENS)]).toEqual([full, 0, full]);
  await expect(collectIncome()).rejects.toBeDefined();
});

it('keeps the suits on display if the automatic selection is no better', async () => {
  await startShow(FIREFLIES, ROSE, 119);
  await putOnSeat(FIRST, ROSE);
  await putOnSeat(SECOND, 119);
  await putOnSeat(FREE, FIREFLIES);
  const { showInfo } = await fillSeats();
  expect(showInfo!.seatInfos.map(({ suitRefId }) => suitRefId)).toEqual([ROSE, 119, FIREFLIES]);
});

it('counts each automatically selected suit for tasks', async () => {
  const counts: number[] = [];
  game.world.events.on('happened', (_, what, count) => what === 'suitShow' && counts.push(count));
  await startShow(FIREFLIES, ROSE, TEA);
  await putOnSeat(FIRST, ROSE);
  await fillSeats();
  expect(counts).toEqual([1, 2]);
});

it('returns borrowed suits when the theme ends, after counting their income', async () => {
  await startShow();
  const { chooseInfo } = await game.client.send(CmdCode.ClothingSuitShowHelpInfo, {});
  const { targetId, targetName, suitRefId } = chooseInfo[0]!;
  await borrow(targetId, suitRefId);
  await expect(putOnSeat(FIRST, suitRefId, targetId)).rejects.toBeDefined();
  game.clock.advance(MINUTE);
  await expect(putOnSeat(FREE, suitRefId, targetId)).rejects.toBeDefined();
  const { showInfo } = await putOnSeat(FIRST, suitRefId, targetId);
  expect(showInfo!.seatInfos[0]).toMatchObject({ playerId: targetId, playerName: targetName });

  const { startTime } = (await info()).globalInfo!;
  game.clock.leap(Number(startTime) + WEEK - game.clock.now() - HOUR);
  await collectIncome();
  const told = game.client.next(CmdCode.ClothingSuitShowGlobalInfoChangeBc);
  game.clock.advance(2 * HOUR);
  expect((await told).globalInfo!.type).not.toBe(GIRLS);
  const after = await info();
  const rate = 100 + suitRows.get(suitRefId)!.clothingSuitShowBuff;
  expect([Number(after.rewards[0]!.count), after.ask]).toEqual([60 * rate + 60 * 100, []]);
  expect(after.showInfo.flatMap(({ seatInfos }) => seatInfos).every(({ playerId }) => playerId === -1)).toBe(true);
  const { myRank } = await game.client.send(CmdCode.ClothingSuitShowRankInfo, { lastPeriod: true });
  expect(Number(myRank!.myScore)).toBe(rate);
});

it('notifies the owner of a request for a suit, and the borrower of the answer', async () => {
  await startShow(ROSE);
  const [client, friend] = await Client.enter(game.world, 'b');
  friend.record.level = LEVEL;
  give(friend, FIREFLIES);
  const called = client.next(CmdCode.ClothingSuitShowReceiveBc);
  await borrow(friend.id, FIREFLIES);
  await called;
  const { receive } = await client.send(CmdCode.ClothingSuitShowHelpInfo, {});
  expect(receive).toMatchObject([{ askPlayerId: game.player.id, suitRefId: FIREFLIES, isAgree: false }]);
  const heard = game.client.next(CmdCode.ClothingSuitShowHelpChangeBc);
  await client.send(CmdCode.ClothingSuitShowHelpOperate, { agree: true, askId: game.player.id, suitRefId: FIREFLIES });
  expect((await heard).ask).toMatchObject([{ targetId: friend.id, isAgree: true }]);
  const { showInfo } = await fillSeats();
  expect(showInfo!.seatInfos.map(({ playerId }) => playerId)).toEqual([game.player.id, friend.id, -1]);
  const visit = await client.send(CmdCode.ClothingSuitShowVisit, { targetId: game.player.id });
  expect(visit.showInfo!.seatInfos[1]).toMatchObject({ suitRefId: FIREFLIES, playerName: friend.record.nickname });
});

it('prevents blocked players from borrowing suits', async () => {
  await startShow(ROSE);
  const [client, other] = await Client.enter(game.world, 'b');
  other.record.level = LEVEL;
  const offers = async () =>
    (await client.send(CmdCode.ClothingSuitShowHelpInfo, {})).chooseInfo.map(({ targetId }) => targetId);
  expect(await offers()).toContain(game.player.id);
  // Players who haven't unlocked the suit show aren't listed as lenders.
  game.player.record.level = 1;
  expect(await offers()).not.toContain(game.player.id);
  game.player.record.level = LEVEL;
  for (const one of [other, ...botsOf(game.player)]) blockPlayer(game.player, one);
  expect(await offers()).not.toContain(game.player.id);
  const ask = { targetId: game.player.id, suitRefId: ROSE };
  await expect(client.send(CmdCode.ClothingSuitShowAskForHelp, ask)).rejects.toBeDefined();
  game.clock.leap(2 * 24 * HOUR);
  expect((await game.client.send(CmdCode.ClothingSuitShowHelpInfo, {})).receive).toEqual([]);
});

it("lets a bot ask to borrow one of the player's suits each day", async () => {
  await startShow(ROSE);
  const asked: number[] = [];
  for (let day = 2; day <= 21; day++) {
    game.clock.leap(24 * HOUR);
    const { receive } = await game.client.send(CmdCode.ClothingSuitShowHelpInfo, {});
    if (day % 7 === 0) asked.push(receive.length);
  }
  // Seven requests for each theme, one a day. On the first morning, the suit show was still locked.
  expect(asked).toEqual([6, 7, 7]);
});

describe('requests to the suit show', () => {
  it.each([
    ['to display an incomplete suit', () => putOnSeat(FIRST, FIREFLIES)],
    ['to display a suit that was not lent to the player', () => putOnSeat(FIRST, FIREFLIES, 1_128_000)],
    ['to display a suit that does not fit the theme', () => putOnSeat(FIRST, TEA)],
    ['to display the same suit twice', () => putOnSeat(FIRST, ROSE).then(() => putOnSeat(FREE, ROSE))],
    ['to use a display stand that does not exist', () => putOnSeat(4, ROSE)],
    ['to borrow a suit from oneself', () => borrow(game.player.id, ROSE)],
    [
      'to answer a borrowing request that does not exist',
      () => game.client.send(CmdCode.ClothingSuitShowHelpOperate, { agree: true, askId: 1_128_000, suitRefId: ROSE }),
    ],
  ])('refuses an invalid request: %s', async (_, act) => {
    await startShow(ROSE, TEA);
    await expect(act()).rejects.toBeDefined();
  });

  it('refuses the automatic selection if the player has no complete suit', async () => {
    await startShow();
    await expect(fillSeats()).rejects.toBeDefined();
  });

  it('refuses to display a suit before the suit show is unlocked', async () => {
    give(game.player, ROSE);
    await expect(putOnSeat(FREE, ROSE)).rejects.toBeDefined();
    game.clock.leap(HOUR);
    expect((await info()).rewards).toEqual([]);
  });
});
