import { randomUUID } from 'node:crypto';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdClientVO, CmdPlayerVO } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { ZONE_HOURS } from './Clock';
import type { Connection } from './Connection';
import { type Answer, RESULT, Refusal, type Request } from './handlers';
import type { Player } from './Player';
import { canEnter } from './servers';
import type { World } from './world';

/** The requests that are answered before a player is known. */
export const logins: { readonly [C in ReqCode]?: (connection: Connection, request: Request<C>) => Answer<C> } = {
  [CmdCode.PlayerLogin](connection, { clientVO }) {
    const { world } = connection;
    const { account, serverId } = checked(world, clientVO);
    const player = roleOn(world, account, serverId);
    if (!canEnter(serverId, !!player)) throw new Refusal('这个区服现在不能进入');
    return player ? welcome(connection, player) : { serverTime: world.clock.now() };
  },

  [CmdCode.PlayerReg](connection, { clientVO }) {
    const { world } = connection;
    const { account, serverId } = checked(world, clientVO);
    // A registration whose answer was lost is simply asked for again.
    const known = roleOn(world, account, serverId);
    if (!canEnter(serverId, !!known)) throw new Refusal('这个区服现在不能进入');
    return welcome(connection, known ?? world.createRole(account, serverId));
  },

  [CmdCode.PlayerReconnect](connection, { playerId, sessionId, clientVO }) {
    const { account } = checked(connection.world, clientVO);
    const player = connection.world.players.get(playerId);
    if (!player || player.record.account !== account || !sessionId || player.sessionId !== sessionId) {
      throw new Refusal('登录已经失效，请重新登录', RESULT.notLoggedIn);
    }
    connection.enter(player);
    return {};
  },

  [CmdCode.HeartBeat](connection) {
    return { systemStamp: connection.world.clock.now() };
  },
};

function checked(world: World, client: CmdClientVO | null): { account: string; serverId: number } {
  const { userType, openId, sign, loginCheckTime, serverId } = client ?? ({} as Partial<CmdClientVO>);
  const state = world.accounts.checkLogin(sign ?? '', userType ?? '', openId ?? '', Number(loginCheckTime));
  if (state === 'expired') throw new Refusal('登录已经过期，请重新登录', RESULT.loginExpired);
  if (state === 'wrong') throw new Refusal('登录验证失败，请重新登录', RESULT.notLoggedIn);
  return { account: accountOf(userType!, openId!), serverId: serverId ?? 0 };
}

export const accountOf = (userType: string, openId: string): string => `${userType}_${openId}`;

function roleOn(world: World, account: string, serverId: number): Player | undefined {
  return world.rolesOf(account).find(({ record }) => record.serverId === serverId);
}

function welcome(connection: Connection, player: Player) {
  const { world } = connection;
  const answer = { sessionId: randomUUID(), serverTime: world.clock.now(), player: profile(player) };
  player.sessionId = answer.sessionId;
  connection.enter(player);
  return answer;
}

function profile(player: Player): Body<CmdPlayerVO> {
  const { record, world } = player;
  const result: Body<CmdPlayerVO> = {
    playerId: record.playerId,
    nickname: record.nickname,
    gender: 1,
    level: record.level,
    vipLevel: record.vipLevel,
    identityRefId: record.identityRefId,
    guildId: 0,
    registerTime: record.registerTime,
    openServerTime: world.store.data.openTime,
    lastOfflineTime: record.offlineTime,
    serverTimezone: ZONE_HOURS,
    activityNoticeSwitch: true,
    todayFirstLogin: world.clock.dayOf(record.offlineTime) < world.clock.dayOf(),
  };
  world.events.emit('profile', player, result);
  return result;
}
