import { GameConfig } from '#framework/config/GameConfig';
import { Language } from '#framework/Language';
import { Http } from '#framework/net/Http';
import { storage } from '#framework/util/storage';
import { md5 } from './md5';
import type { LoginResult } from './SdkPlatform';

interface AccountReply {
  readonly code?: number;
  readonly desc?: string;
  readonly token?: string;
}

/** Name and password of an account, for testers and the plain login. */
export interface AccountCredentials {
  readonly userName: string;
  readonly password: string;
}

/** Thrown if the account service refuses a request. `text` is shown to the player. */
export class AccountRefusal {
  constructor(readonly text: string) {}
}

/** Creates an account. Throws an `AccountRefusal` if the service refuses. */
export async function register({ userName, password }: AccountCredentials): Promise<void> {
  if (!userName || !password) throw new AccountRefusal(Language.p513);
  const { registerUrl, userType, channelPackCode, partitionKey, smallChannelSimpleName } = GameConfig.gameConfig();
  await ask(registerUrl, {
    userName,
    password,
    userType,
    channelName: channelPackCode,
    bigChannel: partitionKey,
    smallChannel: smallChannelSimpleName,
    mobileKey: 'windows',
    openId: userName,
    status: 1,
  });
}

/** Logs in at the account service with name and password. The result has the format of a platform login. */
export async function login({ userName, password }: AccountCredentials): Promise<LoginResult> {
  const { loginUrl, userType } = GameConfig.gameConfig();
  const { token } = await ask(loginUrl, { userName, password, userType, openId: userName });
  storage.write(nameKey(), userName);
  return { sign: Language.p514, loginCheckTime: 0, userType, openId: userName, result: 2, token };
}

/** Name of the account that last logged in from this page address. Passwords are never saved. */
export const lastAccountName = (): string => storage.read(nameKey()) ?? '';

const nameKey = (): string => `${md5(globalThis.location?.href ?? '')}_username`;

async function ask(path: string | undefined, fields: Record<string, unknown>): Promise<AccountReply> {
  const { bridgeUrl } = GameConfig.gameConfig();
  let reply: AccountReply | undefined;
  try {
    reply = await Http.post<AccountReply | undefined>(bridgeUrl && path ? bridgeUrl + path : '', fields);
  } catch {
    throw new AccountRefusal(Language.networkFailed);
  }
  if (!reply || (reply.code ?? 0) < 0) throw new AccountRefusal(reply?.desc || Language.b40);
  return reply;
}
