import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdAttributeVO, CmdClientVO, CmdPlayerVO } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { ZONE_HOURS } from './Clock';
import type { Connection } from './Connection';
import { type HandlerResponse, REFUSAL_CODE, Refusal, type Request } from './handlers';
import { isRegistrationOpen } from './http/configuration';
import type { Player } from './Player';
import { canEnterServer } from './servers';
import type { World } from './world';

/** Handlers of the requests that clients may send before they are logged in. */
export const loginHandlers: {
  readonly [C in ReqCode]?: (connection: Connection, request: Request<C>) => HandlerResponse<C>;
} = {
  [CmdCode.PlayerLogin](connection, { clientVO }) {
    const { world } = connection;
    const { account, serverId } = requireLogin(world, clientVO);
    const player = findRole(world, account, serverId);
    if (!canEnterServer(world, serverId, !!player)) throw new Refusal('这个区服现在不能进入');
    return player ? startSession(connection, player) : { serverTime: world.clock.now() };
  },

  [CmdCode.PlayerReg](connection, { clientVO, shareInfo }) {
    const { world } = connection;
    const { account, serverId } = requireLogin(world, clientVO);
    // The role may exist already: the client repeats the request if it got no response.
    const known = findRole(world, account, serverId);
    if (!canEnterServer(world, serverId, !!known)) throw new Refusal('这个区服现在不能进入');
    if (known) return startSession(connection, known);
    if (!isRegistrationOpen()) throw new Refusal('暂不接受新角色');
    const player = world.createRole(account, serverId);
    const inviter = parseInviterId(shareInfo);
    if (inviter) world.events.emit('invited', player, inviter);
    return startSession(connection, player);
  },

  [CmdCode.PlayerReconnect](connection, { playerId, sessionId, clientVO }) {
    // The session id proves the player's identity, so accept a login that has expired.
    const { account } = requireLogin(connection.world, clientVO, true);
    const player = connection.world.players.get(playerId);
    if (!player?.visit || player.record.account !== account) {
      throw new Refusal('登录已经失效，请重新登录', REFUSAL_CODE.notLoggedIn);
    }
    if (player.visit.id !== sessionId) throw new Refusal('您的账号在别处登录了', REFUSAL_CODE.notLoggedIn);
    // The operator may have closed the server while the player was disconnected.
    if (!canEnterServer(connection.world, player.record.serverId, true))
      throw new Refusal('这个区服现在不能进入', REFUSAL_CODE.notLoggedIn);
    if (!player.isOnline) catchUp(player);
    // The client doesn't request these fields again, and the session may have dropped earlier broadcasts. Leave out what
    // refers to the last login: otherwise, badges of the day's first login would go out after a short interruption.
    const { activityNoticeSwitch, lastOfflineTime, todayFirstLogin, ...profile } = ownProfile(player);
    const attr = attributesOf({ ...profile, todayFirstLogin: todayFirstLogin || undefined });
    player.tell(CmdCode.PlayerBc, { attr });
    connection.resume(player);
    return {};
  },

  [CmdCode.HeartBeat](connection) {
    return { systemStamp: connection.world.clock.now() };
  },
};

/** Reads the inviting player's id from the client's share data (JSON text). Returns 0 without an invitation. */
function parseInviterId(shareInfo: string): number {
  try {
    return Number(JSON.parse(shareInfo).playerId) || 0;
  } catch {
    return 0;
  }
}

function requireLogin(
  world: World,
  client: CmdClientVO | null,
  mayBeOld = false,
): { account: string; serverId: number } {
  const { userType, openId, sign, loginCheckTime, serverId } = client ?? ({} as Partial<CmdClientVO>);
  const state = world.accounts.checkLogin(sign ?? '', userType ?? '', openId ?? '', Number(loginCheckTime));
  if (state === 'expired' && !mayBeOld) throw new Refusal('登录已经过期，请重新登录', REFUSAL_CODE.loginExpired);
  if (state === 'wrong') throw new Refusal('登录验证失败，请重新登录', REFUSAL_CODE.notLoggedIn);
  return { account: accountKey(userType!, openId!), serverId: serverId ?? 0 };
}

export const accountKey = (userType: string, openId: string): string => `${userType}_${openId}`;

function findRole(world: World, account: string, serverId: number): Player | undefined {
  return world.rolesOf(account).find(({ record }) => record.serverId === serverId);
}

function startSession(connection: Connection, player: Player) {
  const { world } = connection;
  const { id: sessionId } = connection.enter(player);
  return { sessionId, serverTime: world.clock.now(), player: ownProfile(player) };
}

/** Updates a player who reconnects after going offline: runs the listeners for logins, and announces new days. */
function catchUp(player: Player): void {
  const { world, record } = player;
  world.events.emit('entered', player);
  for (const hour of world.clock.resetHoursSince(record.offlineTime)) player.tell(CmdCode.HourRefreshBc, { hour });
}

function attributesOf(record: MessageBody<CmdPlayerVO>): MessageBody<CmdAttributeVO>[] {
  return Object.entries(record).flatMap(([key, value]): MessageBody<CmdAttributeVO>[] => {
    if (typeof value === 'number') return [{ key, type: 'int64', int64Value: value }];
    if (typeof value === 'boolean') return [{ key, type: 'bool', boolValue: value }];
    return typeof value === 'string' ? [{ key, type: 'string', stringValue: value }] : [];
  });
}

/** The player's own data for the response to a login. Features add their fields in the `profile` event. */
export function ownProfile(player: Player): MessageBody<CmdPlayerVO> {
  const { record, world } = player;
  const result: MessageBody<CmdPlayerVO> = {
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
