import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { GameConfig } from '#framework/config/GameConfig';
import { EServerCommend, EServerState } from '#framework/enums/servers';
import { Language } from '#framework/Language';
import { TimerManager } from '#framework/time/TimerManager';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { AccountManager } from './AccountManager';
import { EnterGame } from './EnterGame';
import type { ServerEntry } from './ServerVO';

const { Commend } = EServerCommend;
const { WaitOpen, Repair, Good, Full, Close, Test } = EServerState;
const accounts = AccountManager.it;

const server = (id: number, more: Partial<ServerEntry> = {}): ServerEntry => ({
  id,
  name: `S${id} 梅街`,
  address: 'localhost',
  port: 1,
  state: Good,
  ...more,
});
const ids = (list: readonly { id: number }[]): number[] => list.map(({ id }) => id);
const withRole = (serverId: number, status = 1, abnormalReason = '违规'): void =>
  accounts.setPlayerNameUrlResult({
    succeed: true,
    code: '200',
    content: { players: [{ serverId, level: 7, status, abnormalReason }] },
  });

beforeEach(() => accounts.setPlayerNameUrlResult({}));
afterEach(() => {
  Global.isAudit = false;
  GameConfig.gameAuditServerIds = '';
});

describe('server list', () => {
  it('preselects the recommended server that comes last in the server list', () => {
    accounts.setServerList([
      server(1, { priority: 5, commend: Commend }),
      server(2, { priority: 9, commend: Commend }),
      server(3, { priority: 7 }),
    ]);
    expect(ids(accounts.getServerList())).toEqual([2, 3, 1]);
    expect(accounts.getRecommendationServer()!.id).toBe(1);
    accounts.setServerList([server(1, { state: Repair }), server(2, { state: Full })]);
    expect(accounts.getRecommendationServer()!.id).toBe(2);
  });

  it('lists only review servers during an app review, and hides them otherwise', () => {
    GameConfig.gameAuditServerIds = '3,4';
    const all = [1, 3, 4].map((id) => server(id));
    accounts.setServerList(all);
    expect(ids(accounts.getServerList())).toEqual([1]);
    Global.isAudit = true;
    accounts.setServerList(all);
    expect(ids(accounts.getServerList())).toEqual([3, 4]);
  });

  it('groups servers by own roles, recommendation and area', () => {
    accounts.setServerList([server(1, { area: '梅街', commend: Commend }), server(2)]);
    accounts.getServerList()[1]!.mainServer = true;
    accounts.transformationServerVO();
    expect(accounts.getServerName()).toEqual([Language.p2, Language.p3, '梅街', Language.p67]);
    expect(accounts.getServerName().map((name) => ids(accounts.getVerServerList(name)))).toEqual([[2], [1], [1], [2]]);
  });

  it('selects the last played server if it still exists', () => {
    accounts.setServerList([server(1, { commend: Commend }), server(2)]);
    withRole(2);
    expect(accounts.getLastLoginServer()!.id).toBe(2);
    expect(accounts.getLvByServerId(2)).toBe(7);
    withRole(9);
    expect(accounts.getLastLoginServer()!.id).toBe(1);
  });

  it('labels unknown servers, and servers without a name, with their number', () => {
    accounts.setServerList([server(12, { name: '' })]);
    expect([1, 2, 3].map((form) => accounts.getServerNameById(12, form as 1))).toEqual(['[S12]', '[S12]', '[S12]']);
    expect(accounts.getServerNameById(77, 2)).toBe(`[S77${Language.x32}]`);
  });
});

describe('server', () => {
  const tester = { testAccount: true };
  it.each([
    ['about to open', { state: WaitOpen }, [true, false, false]],
    ['in repair', { state: Repair }, [true, false, false]],
    ['open', { state: Good }, [true, true, true]],
    ['full', { state: Full }, [true, true, false]],
    ['closed', { state: Close }, [false, false, false]],
    ['in test', { state: Test }, [false, false, false]],
    // Testers can select the server in the server list, but the start button still refuses to enter it.
    ['in test, for a tester', { state: Test, ...tester }, [true, true, false]],
  ])('sets whether a server is visible, selectable and enterable: %s', (_, entry, expected) => {
    accounts.setServerList([server(1, entry)]);
    const [one] = accounts.getServerList();
    expect([accounts.isServerShow(one!), accounts.isServerEnable(one!), !EnterGame.it.obstacle(one!)]).toEqual(
      expected,
    );
  });

  it('lets the player enter a server as soon as its opening time is reached', () => {
    const openTime = TimerUtils.serverTime + 60_000;
    accounts.setServerList([server(1, { state: WaitOpen, openTime })]);
    const [one] = accounts.getServerList();
    expect(EnterGame.it.obstacle(one!)).toContain(Language.p519);
    const time = vi.spyOn(TimerManager, 'getServerNowTime').mockReturnValue(openTime);
    expect([EnterGame.it.obstacle(one!), accounts.isServerEnable(one!)]).toEqual([undefined, true]);
    // The opening time has passed, but the server is still closed: the message must not contain the old time.
    accounts.setServerList([server(1, { state: WaitOpen, openTime })]);
    expect(EnterGame.it.obstacle(accounts.getServerList()[0]!)).toBe(Language.p511);
    time.mockRestore();
  });

  it('admits players with a role to a full server, unless the role is banned', () => {
    accounts.setServerList([server(1, { state: Full })]);
    const [full] = accounts.getServerList();
    withRole(1);
    expect([EnterGame.it.obstacle(full!), EnterGame.it.ban(full!)]).toEqual([undefined, undefined]);
    withRole(1, 2);
    expect(EnterGame.it.ban(full!)).toBe('违规');
    // If the role list gives no reason for the ban, the player sees a general message.
    withRole(1, 2, '');
    expect(EnterGame.it.ban(full!)).toBe(Language.p511);
  });
});
