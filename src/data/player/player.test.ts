import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { CmdDesignationInfo, CmdGuildPlayerVO, CmdPlayerPersonality, CmdPlayerVO } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { dataHooks } from '../hooks';
import { RefLoader } from '../ref/RefLoader';
import { CommonProxy } from './CommonProxy';
import { GlobalData } from './GlobalData';
import { PlayerData } from './PlayerData';
import { PlayerInfo } from './PlayerInfo';
import { PlayerProxy } from './PlayerProxy';

RefLoader.it.put({
  DesignationRef: [
    4,
    'designationRefId',
    'validDays',
    'minAtk',
    'operate',
    1,
    0,
    [5, 10],
    [1, 0],
    2,
    30,
    [],
    [2, 3],
    3,
    0,
    [9, 9],
    [],
  ],
  InteractionRef: [2, 'refId', 'dailyCount', 7, 3],
  InteractionOptionRef: [1, 'optionId', 11],
  FunctionOpenRef: [1, 'refId', 102],
});

let server: FakeServer;

beforeEach(() => {
  server = connectFakeServer();
  registerProxies([PlayerProxy, CommonProxy]);
});
afterEach(() => {
  vi.restoreAllMocks();
  GlobalData.dispose();
});

describe('PlayerData', () => {
  it('returns an empty player record before the login and after the logout', () => {
    GlobalData.player.nickname = '谁';
    expect([GlobalData.player.nickname, GlobalData.isNew]).toEqual(['', true]);
    GlobalData.player = new PlayerData(new CmdPlayerVO({ nickname: '小棠' }));
    expect([GlobalData.player.nickname, GlobalData.isNew]).toEqual(['小棠', false]);
    GlobalData.dispose();
    expect([GlobalData.player.nickname, GlobalData.isNew]).toEqual(['', true]);
  });

  it('ignores unsafe keys when the server updates the player record', () => {
    const platform = vi.spyOn(dataHooks, 'tellPlatform');
    const power = vi.fn();
    EventCenter.ED.on(NotifyName.FIGHT_ATTR_CHANGE, power, power);
    const player = new PlayerData(new CmdPlayerVO({ nickname: '小棠', vipLevel: 2 }));
    player.update([
      { key: 'level', type: 'int64', int64Value: 12n },
      { key: 'identityRefId', type: 'int64', int64Value: 3 },
      { key: 'nickname', type: 'number', int64Value: 4 },
      { key: 'vipLevel', type: '' },
      { key: '__proto__', type: 'string', stringValue: 'x' },
      { key: 'somethingNew', type: 'bool', boolValue: true },
    ]);
    EventCenter.ED.offAllCaller(power);
    expect([player.level + 1, player.identityRefId, player.nickname, player.vipLevel]).toEqual([13, 3, '小棠', 2]);
    expect(player.vo).toMatchObject({ somethingNew: true });
    expect(player.vo).toBeInstanceOf(CmdPlayerVO);
    expect(power).toHaveBeenCalledTimes(1);
    expect(platform.mock.calls).toEqual([[{ type: 'LEVEL_ACHIEVED', config: 12n, playerName: '小棠' }]]);
  });

  it('reports only new levels to the platform, not those that the server repeats after a reconnect', () => {
    const platform = vi.spyOn(dataHooks, 'tellPlatform');
    const player = new PlayerData(new CmdPlayerVO({ level: 11, vipLevel: 2 }));
    for (const level of [11n, 12n, 12n]) {
      player.update([
        { key: 'level', type: 'int64', int64Value: level },
        { key: 'vipLevel', type: 'int64', int64Value: 2n },
      ]);
    }
    expect(platform.mock.calls).toEqual([[expect.objectContaining({ type: 'LEVEL_ACHIEVED', config: 12n })]]);
  });

  it('replaces the current avatar when the player puts on another one', () => {
    const player = new PlayerData(
      new CmdPlayerVO({ playerPersonality: [new CmdPlayerPersonality({ type: 1, refId: 5 })] }),
    );
    player.setPersonality({ type: 1, refId: 6 });
    player.setPersonality({ type: 4, refId: 8 });
    expect([player.personality.length, player.avatarId, player.avatarFrameId, player.titleId]).toEqual([2, 6, 0, 8]);
  });

  it('counts the pranks that the player can still play today', () => {
    const player = new PlayerData();
    expect([player.getPrankCount(7), player.getPrankCount(8)]).toEqual([3, 0]);
    player.prank = { counts: [{ refId: 7, dailyCount: 2 }] } as never;
    expect(player.getPrankCount(7)).toBe(1);
  });
});

describe('PlayerProxy', () => {
  const title = (refId: number, more: object): CmdDesignationInfo => new CmdDesignationInfo({ refId, ...more });

  it('sums the attributes of active titles', async () => {
    const end = Date.UTC(2026, 0, 31, 4, 5, 6);
    server.answer(CmdCode.DesignationList, {
      info: [title(1, { active: true }), title(2, { active: true, overTime: end }), title(3, { days: 7 })],
    });
    await PlayerProxy.re.requestDesignationList();
    expect(PlayerProxy.re.getTitleTotalAttribution()).toMatchObject({
      minAtk: [5, 10],
      operate: [3, 3],
      maxHp: [0, 0],
    });
    expect([1, 2, 3, 4].map((id) => PlayerProxy.re.getTitleTimeLimitStr(id))).toEqual([
      '永久有效',
      '2026-01-31 12:05:06',
      '7天',
      '',
    ]);
    server.tell(CmdCode.DesignationNewBc, { info: [title(3, { days: 5 }), title(9, {})] });
    expect([PlayerProxy.re.getDesignationInfo(3)?.days, PlayerProxy.re.hasDesignation(9)]).toEqual([12, true]);
  });

  it('takes off an expired title only if the player wears it', () => {
    GlobalData.player = new PlayerData();
    GlobalData.player.setPersonality({ type: 4, refId: 8 });
    const wornAfter = (refId: number): number => {
      server.tell(CmdCode.DesignationOverBc, { refId });
      return GlobalData.player.titleId;
    };
    expect([wornAfter(9), wornAfter(8)]).toEqual([8, 0]);
  });

  it("tracks avatars and titles that the player hasn't looked at yet", async () => {
    server.tell(CmdCode.NewPlayerPersonalityBc, { newPersonality: [{ type: 1, newPersonality: [3] }] });
    expect(PlayerProxy.re.isNewPersonality()).toBe(false);
    server.answer(CmdCode.NewPlayerPersonality, { newPersonality: [{ type: 1 }, { type: 4, newPersonality: [8] }] });
    await PlayerProxy.re.requestNewPlayerPersonality();
    expect([PlayerProxy.re.isNewPersonality(), PlayerProxy.re.isNewTitleById(8)]).toEqual([false, true]);
    server.tell(CmdCode.NewPlayerPersonalityBc, { newPersonality: [{ type: 1, newPersonality: [3] }] });
    expect(PlayerProxy.re.isNewPersonalityById(1, 3)).toBe(true);
  });

  it('logs out when the server kicks the player', () => {
    const kicked = vi.spyOn(dataHooks, 'kicked');
    server.tell(CmdCode.PlayerKick, { type: 2 });
    expect([GlobalData.isKick, kicked.mock.calls]).toEqual([true, [[2, null]]]);
  });
});

it('CommonProxy returns a fallback for missing or broken JSON', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  server.answer(CmdCode.PlayerAppendInfo, {
    appends: [
      { key: 'box', value: '0' },
      { key: 'broken', value: '{' },
      { key: 'empty', value: '' },
    ],
  });
  await CommonProxy.re.sendPlayerAppendInfo();
  await CommonProxy.re.sendPlayerAppendInfoSave('seen', String(TimerUtils.serverTime));
  const { re } = CommonProxy;
  expect([re.getJson('box'), re.getJson('broken', 1), re.getJson('none', [])]).toEqual([0, 1, []]);
  expect(['none', 'seen', 'empty', 'box'].map((key) => re.getIsDayFirst(key))).toEqual([true, false, false, true]);
});

it('PlayerInfo accepts the records of friends and of other players', () => {
  const friend = { playerId: 1, nickname: 'a', level: 2, vipLevel: 3, identityId: 4, personality: [] };
  expect(PlayerInfo.parseFriendInfo(friend)).toMatchObject({ isFriend: true, avatarId: 0, lookInfo: null });
  const player = new CmdGuildPlayerVO({
    identityRefId: 4,
    guildId: 2n ** 40n,
    playerPersonality: [new CmdPlayerPersonality({ type: 1, refId: 6 })],
  });
  expect(PlayerInfo.parse(player)).toMatchObject({ identityId: 4, guildId: 2 ** 40, avatarId: 6, isFriend: false });
});
