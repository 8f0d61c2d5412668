import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { Http } from '#framework/net/Http';
import { NetRefusal } from '#framework/net/NetRefusal';
import { TimerManager } from '#framework/time/TimerManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { runIdleCallbacks } from '#framework/view/whenIdle';
import { platformHooks } from '#platform/hooks';
import { type ReplyCallback, SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { CmdShareType, TaskState } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { setUpViews } from '#tests/driver/setUpViews';
import { PetLotteryResultViewUI } from '#ui/pet/PetLotteryResultView';
import { SoulmateUnlockDialogUI } from '#ui/soulmate/SoulmateUnlockDialog';
import { shareFeature } from './index';
import { WxShareBtnView } from './view/WxShareBtnView';
import { WxShareMgr, WxShareTaskType } from './WxShareMgr';
import { SharePlatform, WxShareProxy } from './WxShareProxy';

const NOW = Date.UTC(2026, 5, 1, 4);
const { FriendShare } = CmdShareType;
const SENDER = { playerName: '陆小棠', playerId: 7, serverId: 128, openId: 'o', level: 3, vipLevel: 0 };

let server: FakeServer;
const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
const list = vi.spyOn(Http, 'post');

beforeAll(setUpViews);
beforeEach(() => {
  server = connectFakeServer();
  registerProxies([ItemProxy, PlayerProxy, WxShareProxy]);
  WxShareProxy.re.clear();
  GlobalData.player = { playerId: 5, personality: [] } as unknown as typeof GlobalData.player;
  GameConfig.gameConfigInfo = { gameConfig: { bridgeUrl: 'bridge' } };
  TimerManager.instance.syncTime(NOW);
  tips.mockClear();
  list.mockReset();
});

it.each([
  ['daily limit reached', { dailyInviteCount: 5 }, 0, Language.c57],
  ['cooldown active', {}, NOW - 10_000, `00:00:50${Language.c56}`],
  ['cooldown over', {}, NOW - 61_000, undefined],
])('checks daily limit and cooldown before sending an invitation card: %s', async (_, more, lastShareTime, tip) => {
  const enterInvite = vi.fn();
  SdkPlatform.instance = { enterInvite } as unknown as SdkPlatform;
  server.answer(CmdCode.ShareInfo, { infos: [{ type: FriendShare, lastShareTime }], ...more });
  await WxShareProxy.re.sendCmdShareInfo();
  WxShareProxy.re.doFriendShare();
  expect(enterInvite).not.toHaveBeenCalled();
  host.isMiniGame = true;
  WxShareProxy.re.doFriendShare();
  host.isMiniGame = false;
  expect(tips.mock.calls[0]?.[0]).toBe(tip);
  const [card, answer] = enterInvite.mock.calls[0] ?? [];
  expect(card && JSON.parse(card)).toEqual(
    tip ? undefined : expect.objectContaining({ inviteType: FriendShare, playerId: 5, imgId: 'invite', platform: 1 }),
  );
  answer?.('{"inviteType":3}');
  await vi.waitFor(() => expect(server.askedFor(CmdCode.Share)).toEqual(tip ? [] : [{ type: FriendShare }]));
});

it('lists invitation tasks with claimable rewards first and claimed tasks last', async () => {
  const [first, second, third, fourth] = WxShareMgr.it.getTaskRefs(WxShareTaskType.SFLevel).map(({ refId }) => refId);
  const tasks = [
    { refId: first, state: TaskState.Finished },
    { refId: third, state: TaskState.Achieved },
    { refId: fourth, state: TaskState.Accepted },
  ];
  server.answer(CmdCode.ShareInfo, { tasks });
  await WxShareProxy.re.sendCmdShareInfo();
  const order = WxShareMgr.it.getTaskRefs(WxShareTaskType.SFLevel).map(({ refId }) => refId);
  expect(order.filter((id) => [first, second, third, fourth].includes(id))).toEqual([third, second, fourth, first]);
  expect([WxShareMgr.it.hasReward, WxShareMgr.it.getHasReward(WxShareTaskType.VIP)]).toEqual([true, false]);
});

it("accepts an invitation code even if the inviter's profile data is broken", async () => {
  server.answer(CmdCode.ShareInvitationCode, { playerId: SENDER.playerId });
  list.mockResolvedValueOnce({ code: 200, content: [{ ...SENDER, ext: '{broken' }] });
  await WxShareProxy.re.sendCode('PLUM');
  const [binding] = server.askedFor(CmdCode.ShareInvitationBinding);
  expect([binding?.targetId, JSON.parse(binding!.shareInfo)]).toMatchObject([7, { nickname: '陆小棠', playerId: 7 }]);
  expect(WxShareProxy.re.myInviterData).toBe(binding!.shareInfo);
  WxShareProxy.re.clear();
  expect([WxShareProxy.re.myInviterData, WxShareMgr.it.inviter, WxShareMgr.it.InvitationCode]).toEqual(['', null, '']);
});

it('retries loading the inviter after the player has entered an invitation code', async () => {
  server.answer(CmdCode.ShareInvitationCode, { playerId: SENDER.playerId });
  server.answer(CmdCode.ShareInfo, { inviter: { playerId: SENDER.playerId } });
  list.mockResolvedValueOnce({ code: 200, content: [SENDER] });
  vi.spyOn(WxShareProxy.re, 'sendCmdShareInfo').mockRejectedValueOnce(new NetRefusal(1));
  await WxShareProxy.re.sendCode('PLUM');
  clock.step(10_000);
  await vi.waitFor(() => expect(WxShareMgr.it.inviter?.playerId).toBe(SENDER.playerId));
});

it.each([
  ['own code', 5, undefined, Language.zz6],
  ['owner not found', 7, { code: 200, content: [] }, Language.inviterNotFound],
  ['player search unavailable', 7, { code: 500 }, Language.inviterNotFound],
])('refuses an invitation code: %s', async (_, playerId, reply, tip) => {
  server.answer(CmdCode.ShareInvitationCode, { playerId });
  list.mockResolvedValueOnce(reply);
  await WxShareProxy.re.sendCode('PLUM');
  expect([tips.mock.calls, server.askedFor(CmdCode.ShareInvitationBinding)]).toEqual([[[tip]], []]);
});

it('accepts invitation cards only from other players', async () => {
  const handler = vi.fn();
  const card = { playerId: 7, inviteType: FriendShare };
  await WxShareProxy.re.acceptInviteCallBack(null, handler);
  await WxShareProxy.re.acceptInviteCallBack(card, handler);
  expect(handler).not.toHaveBeenCalled();
  list.mockResolvedValueOnce({ code: 200, content: [{ ...SENDER, ext: '{"avatar":110002}' }] });
  await WxShareProxy.re.acceptInviteCallBack({ ...card, wxOpenId: 'w' }, handler);
  const platform = SharePlatform.PLATFORM_MINI_GAME;
  expect(handler.mock.calls[0]).toMatchObject([{ avatar: 110002, nickname: '陆小棠', platform }]);
});

it('waits until the main city is idle before showing the inviter to a new player', async () => {
  const push = vi.spyOn(ViewMgr.it, 'push').mockReturnValue(undefined);
  const top = vi.spyOn(ViewMgr.it, 'getNameList').mockReturnValue('LoginView');
  const card = { playerId: 7, inviteType: FriendShare, wxOpenId: 'w' };
  SdkPlatform.instance = {
    acceptInvite: (_: object, answer: ReplyCallback) => answer(JSON.stringify(card)),
  } as unknown as SdkPlatform;
  list.mockResolvedValueOnce({ code: 200, content: [SENDER] });
  shareFeature.plug!();
  platformHooks.accountKnown();
  // The request that creates the new player's role contains the inviter, so the data is needed before the main city
  // opens.
  expect(await platformHooks.inviter()).toContain('陆小棠');
  expect(push).not.toHaveBeenCalled();
  top.mockReturnValue('MainCityView');
  runIdleCallbacks();
  expect(push.mock.calls[0]).toMatchObject(['WxShareTipsView', { data: { nickname: '陆小棠' } }]);
  vi.restoreAllMocks();
});

it('uses different share cards for new soulmates and new pets', () => {
  const enterInvite = vi.fn();
  SdkPlatform.instance = { enterInvite } as unknown as SdkPlatform;
  host.isMiniGame = true;
  for (const page of [new SoulmateUnlockDialogUI(), new PetLotteryResultViewUI()]) {
    const button = buttonIn(page)!;
    button.event('click', { stopPropagation() {} });
    expect(button.visible).toBe(false);
  }
  host.isMiniGame = false;
  expect(enterInvite.mock.calls.map(([card]) => JSON.parse(card).imgId)).toEqual(['soulmate', 'pet']);
  expect(buttonIn(new SoulmateUnlockDialogUI())?.visible).toBe(false);
});

const buttonIn = (node: Node): Node | undefined =>
  node instanceof WxShareBtnView ? node : node.children.map(buttonIn).find(Boolean);
