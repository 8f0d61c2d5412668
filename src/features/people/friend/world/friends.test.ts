import { expect, it, vi } from 'vitest';
import { unlockFeature } from '#features/town/funcOpen/world/levels';
import { CmdCode } from '#protocol/codes';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { charmOf } from '#world/kit/friendFlowers';
import { addFriendApplication, areFriends, befriend, endFriendship, friendshipOf } from '#world/kit/friends';
import { botsOf } from '#world/kit/people';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const [FRIENDS, TULIP, ROSE] = [5039, 200128, 200127];
const friends = async () => (await game.client.send(CmdCode.FriendList, { type: 1 })).friend;

it('lets most bots accept a friend application within a minute', async () => {
  for (const { id } of botsOf(game.player).slice(0, 10)) {
    await game.client.send(CmdCode.FriendApply, { playerId: id });
    await expect(game.client.send(CmdCode.FriendApply, { playerId: id })).rejects.toBeDefined();
  }
  expect(await friends()).toEqual([]);
  game.clock.advance(MINUTE);
  expect(await friends()).toHaveLength(8);
});

it('suggests active players as friends, not those who have been away for days', async () => {
  const [other, person] = await Client.enter(game.world, 'b');
  const suggested = async () =>
    (await game.client.send(CmdCode.FriendRecommendList, {})).list.map(({ baseInfo }) => baseInfo!.playerId);
  expect((await suggested())[0]).toBe(person.id);
  other.socket.close();
  await vi.waitUntil(() => !person.isOnline);
  game.clock.leap(4 * DAY);
  expect(await suggested()).not.toContain(person.id);
});

it('sends two friend applications from bots on the first day, then one a day', async () => {
  unlockFeature(game.player, FRIENDS);
  const waiting = async () =>
    (await game.client.send(CmdCode.FriendApplyList, {})).list.map(({ playerId }) => playerId);
  game.clock.advance(HOUR);
  expect(await waiting()).toHaveLength(2);
  game.clock.advance(DAY);
  const [first, ...others] = await waiting();
  expect(others).toHaveLength(2);
  await game.client.send(CmdCode.FriendApplyOpera, { type: 1, playerId: first! });
  await game.client.send(CmdCode.FriendApplyOpera, { type: 4 });
  // Refusing all applications (type 4) is allowed even if there are none.
  await game.client.send(CmdCode.FriendApplyOpera, { type: 4 });
  expect([await waiting(), (await friends()).map(({ baseInfo }) => baseInfo!.playerId)]).toEqual([[], [first]]);
});

it('limits gifts between two friends to one a day', async () => {
  unlockFeature(game.player, FRIENDS);
  const [one, two] = botsOf(game.player);
  befriend(game.player, one!);
  befriend(game.player, two!);
  const { items } = game.player.record;
  const before = items[ROSE] ?? 0;
  game.clock.advance(DAY);
  await game.client.send(CmdCode.FriendRewardGift, {});
  expect(items[ROSE]).toBe(before + 2);
  await expect(game.client.send(CmdCode.FriendRewardGift, {})).rejects.toBeDefined();
  await game.client.send(CmdCode.FriendSendGift, {});
  endFriendship(game.player, one!);
  befriend(one!, game.player);
  await expect(game.client.send(CmdCode.FriendSendGift, { playerId: one!.id })).rejects.toBeDefined();
});

it('adds 15 friendship and charm points for three tulips given to a friend', async () => {
  const [other, friend] = await Client.enter(game.world, 'b');
  game.player.record.items[TULIP] = 5;
  const give = () =>
    game.client.send(CmdCode.ItemUse, { itemRefId: TULIP, useCount: 3, extParams: `{id:${friend.id}}` });
  await expect(give()).rejects.toBeDefined();
  befriend(game.player, friend);
  const heard = other.next(CmdCode.FriendReceiveFlowerBc);
  await give();
  expect(await heard).toMatchObject({ senderId: game.player.id, flowerRefId: TULIP, count: 3 });
  expect([friendshipOf(friend, game.player)!.value, charmOf(friend), game.player.record.items[TULIP]]).toEqual([
    15, 15, 2,
  ]);
  const { getFlowerInfo, getFlowerLog } = await other.send(CmdCode.FriendList, { type: 1 });
  expect([getFlowerInfo[0]!.countInfo[0]!.count, getFlowerLog]).toEqual([3, [expect.objectContaining({ count: 3 })]]);
});

it('refuses applications and messages from blocked players', async () => {
  const [other, stranger] = await Client.enter(game.world, 'b');
  const suitor = botsOf(game.player)[0]!;
  befriend(game.player, stranger);
  addFriendApplication(suitor, game.player);
  await game.client.send(CmdCode.FriendOpera, { type: 2, playerId: [stranger.id, suitor.id] });
  expect(areFriends(game.player, stranger)).toBe(false);
  await expect(game.client.send(CmdCode.FriendApplyOpera, { type: 1, playerId: suitor.id })).rejects.toBeDefined();
  await expect(other.send(CmdCode.FriendApply, { playerId: game.player.id })).rejects.toBeDefined();
  const line = { channel: 3, type: 1, msg: '在吗', targetPlayerId: game.player.id };
  await expect(other.send(CmdCode.SendChat, line)).rejects.toBeDefined();
});
