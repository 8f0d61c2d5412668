import { beforeEach, expect, it } from 'vitest';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { CmdCode } from '#protocol/codes';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { parseFlowerEffect } from './FlowerRules';
import { FriendProxy } from './FriendProxy';
import { eFriendAnswer, FriendListType } from './FriendRules';

const { Friend, Invite, Search, Recommend } = FriendListType;
const ROSE = 200127;
let server: FakeServer;
const re = () => FriendProxy.re;
const friend = (playerId: number, more: object = {}) => ({ baseInfo: { playerId, nickname: `n${playerId}` }, ...more });

beforeEach(async () => {
  server = connectFakeServer();
  registerProxies([FriendProxy]);
  server.answer(CmdCode.FriendList, {
    type: Friend,
    friend: [friend(1, { friendValue: 5, canRewardGift: true }), friend(2, { canRewardGift: true, canSendGift: true })],
  });
  await re().requestFriendList(Friend);
});

it("keeps a friend's friendship points if a broadcast contains 0 points", () => {
  server.tell(CmdCode.FriendValueBc, { playerId: 1, friendValue: 8 });
  server.tell(CmdCode.FriendValueBc, { playerId: 1, friendValue: 0 });
  expect(re().getFriendInfo(1)!.friendValue).toBe(8);
});

it('collects the gift of a single friend or of all friends', async () => {
  server.answer(CmdCode.FriendRewardGift, ({ playerId }) => ({ playerId }));
  await re().requestFriendRewardGift(1);
  expect([re().getFriendInfo(1)!.canRewardGift, re().canGetGift()]).toEqual([false, true]);
  await re().requestFriendRewardGift();
  expect([re().canGetGift(), re().canSend()]).toEqual([false, true]);
});

it('notifies listeners of accepted applicants who are already friends', async () => {
  server.answer(CmdCode.FriendApplyList, { list: [3, 4].map((playerId) => friend(playerId).baseInfo) });
  await re().requestFriendApplyList();
  server.answer(CmdCode.FriendApplyOpera, ({ type }) => {
    for (const id of [3, 4]) server.tell(CmdCode.FriendBecomeBc, { friend: friend(id) });
    return { type };
  });
  const named: string[] = [];

  AppFacade.it.listen(named, {
    [CmdCode.FriendApplyOpera]: ({ players }) => void named.push(...players.map(({ nickname }) => nickname)),
  });
  await re().requestFriendApplyOpera(eFriendAnswer.acceptAll);
  expect([named, re().getList(Invite), re().getFriendList().length]).toEqual([['n3', 'n4'], [], 4]);
});

it('marks a pending friend application in suggestions and search results', async () => {
  server.answer(CmdCode.FriendFind, { list: [friend(9)] });
  server.answer(CmdCode.FriendRecommendList, { list: [friend(8), friend(9)] });
  server.answer(CmdCode.FriendApply, { playerId: 9 });
  await re().requestFriendFind('n9');
  await re().requestRecommendList();
  await re().requestFriendApply(9);
  expect(
    [Search, Recommend].map((type) =>
      re()
        .getList(type)
        .map(({ hadApplied }) => hadApplied),
    ),
  ).toEqual([[true], [false, true]]);
});

it('adds up the flowers that each player has given', async () => {
  const flowers = re().getFriendFlowerVO();
  const give = (senderId: number, count: number, sendTime: number) =>
    server.tell(CmdCode.FriendReceiveFlowerBc, {
      otherPlayerInfo: { playerId: senderId },
      senderId,
      receiverId: 7,
      flowerRefId: ROSE,
      count,
      sendTime,
    });
  give(1, 2, 10);
  give(1, 3, 20);
  give(6, 1, 30);
  expect(flowers.getFriendGetFlowerLogs().map(({ event, isNew }) => [event.count, isNew])).toEqual([
    [3, true],
    [2, true],
  ]);
  const getFlowerLog = flowers.getFlowerLogs().map(({ event }) => event);
  const [best, stranger] = flowers.getFriendFlowerInfoVOs();
  expect([best!.got[0]!.count, best!.friendValue, stranger!.got[0]!.count]).toEqual([5, 5, 1]);
  expect(parseFlowerEffect('5#1_1_5')).toEqual([5, 5]);
  // Reload the list with two of the gifts. Both stay new, since the player hasn't viewed them yet.
  server.answer(CmdCode.FriendList, { type: Friend, getFlowerLog: getFlowerLog.slice(1) });
  await re().requestFriendList(Friend);
  expect(flowers.getFlowerLogs().map(({ isNew }) => isNew)).toEqual([true, true]);
});

it('keeps the friendship points of a former friend when the list reloads', async () => {
  const getFlowerInfo = [{ playerInfo: { playerId: 1 }, countInfo: [{ flowerRefId: ROSE, count: 1 }] }];
  for (const friends of [[friend(1, { friendValue: 5 })], []]) {
    server.answer(CmdCode.FriendList, { type: Friend, friend: friends, getFlowerInfo });
    await re().requestFriendList(Friend);
    expect(re().getFriendFlowerVO().getFriendFlowerInfoVOs()[0]!.friendValue).toBe(5);
  }
});
