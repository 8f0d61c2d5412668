import { GameConfig } from '#framework/config/GameConfig';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { Http } from '#framework/net/Http';
import { Global } from '#framework/util/Global';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { LogEvent } from '../log/LogEvent';
import { AccountManager } from './AccountManager';
import type { AccountVO, LoginCheck, RoleListReply } from './AccountVO';
import type { ServerEntry } from './ServerVO';

const LIST_ATTEMPTS = 4;

export type LoginCheckReply = LoginCheck & {
  readonly resultCode?: number;
  readonly resultMsg?: string;
  readonly other?: string | number;
};

export function loginCheckFields(account: AccountVO): Record<string, unknown> {
  const { partitionKey, smallChannelSimpleName, channelPackCode, userType } = GameConfig.gameConfig();
  return {
    bigChannel: partitionKey,
    smallChannel: smallChannelSimpleName,
    smallChannelPack: channelPackCode,
    channel: channelPackCode,
    openId: account.openId,
    userType,
    // Encode the token here, although the request encodes it, too: the service decodes it twice.
    token: encodeURIComponent(account.token),
    sessionid: account.sessionid,
    deviceId: account.deviceId,
    loginData: account.extInfo,
    clientVersion: GameConfig.VersionCode,
    type: eNOTICE_TYPE.LOGIN,
    ...(Global.isJuHeHouTai && { v: 1 }),
  };
}

/** Loads the list of servers. Null if the service doesn't respond after several attempts. */
export async function fetchServerList(account: AccountVO): Promise<readonly ServerEntry[] | null> {
  LogEvent.getServerListStart();
  const url = GameConfig.getParttitionUrl(account.userType, account.openId);
  const reply =
    account.serverData ?? (await tryRepeatedly<AccountVO['serverData']>(LIST_ATTEMPTS, () => Http.post(url)));
  if (!reply) return null;
  LogEvent.getServerListCompleted();
  return reply.serverList ?? [];
}

/** Loads the player's characters on all servers. Null if the service doesn't respond after several attempts. */
export async function fetchRoleList(account: AccountVO): Promise<RoleListReply | null> {
  LogEvent.getLoginServerStart();
  const { userType, smallChannelSimpleName: smallChannel } = GameConfig.gameConfig();
  const fields = { userType, ...(account.openId && { openId: account.openId }), smallChannel };
  const reply = account.playerData
    ? { code: 200, succeed: true, content: account.playerData }
    : await tryRepeatedly<RoleListReply>(LIST_ATTEMPTS, () => Http.post(GameConfig.playerNameUrl, fields));
  if (reply) LogEvent.getLoginServerCompleted();
  return reply;
}

/** Calls `ask` up to `times` times until it succeeds. Returns null if all attempts fail. */
export async function tryRepeatedly<T>(times: number, ask: (failures: number) => Promise<T>): Promise<T | null> {
  for (let failures = 0; failures < times; failures++) {
    try {
      return await ask(failures);
    } catch {}
  }
  return null;
}

/** Stores the server and role lists, and marks the servers on which the account has a role. */
export function storeLoginLists(account: AccountVO, servers: readonly ServerEntry[], roles: RoleListReply): void {
  const manager = AccountManager.it;
  manager.setServerList(servers);
  manager.setPlayerNameUrlResult(roles);
  const own = manager.getRoles() ?? UserLocalStore.getLoginServerIdList(account.openId);
  for (const server of manager.getServerList()) {
    server.mainServer = own.some(({ serverId }) => Number(serverId) === server.id);
  }
  manager.transformationServerVO();
}
