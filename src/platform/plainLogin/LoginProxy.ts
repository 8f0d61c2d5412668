import { GameConfig, type GameConfigReply } from '#framework/config/GameConfig';
import { alwaysNewUrl } from '#framework/config/query';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { Http } from '#framework/net/Http';
import { pause } from '#framework/time/pause';
import { storage } from '#framework/util/storage';
import { AccountManager } from '../login/AccountManager';
import type { RoleListReply } from '../login/AccountVO';
import type { ServerEntry } from '../login/ServerVO';
import {
  fetchRoleList,
  fetchServerList,
  type LoginCheckReply,
  loginCheckFields,
  storeLoginLists,
} from '../login/services';
import { AccountRefusal, login, register } from '../sdk/accounts';
import { readReply } from '../sdk/readReply';
import type { LoginResult } from '../sdk/SdkPlatform';

const RECORDS = 'account_records';
const CONFIG = 'mf_game_config';
const ASK_AGAIN = 1_000;
const REFUSED = -100;

/** Login with a name and a password instead of a platform account. */
export class LoginProxy extends BaseProxy {
  static override readonly NAME: string = 'LoginProxy';
  declare static readonly re: LoginProxy;

  /**
   * Names of the accounts that logged in on this device, the latest last. The values are always empty: older versions
   * saved passwords there.
   */
  get records(): Readonly<Record<string, string>> {
    return Object.fromEntries(Object.keys(readReply(storage.read(RECORDS))).map((name) => [name, '']));
  }

  override onRegister(): void {
    if (storage.read(RECORDS)) storage.write(RECORDS, JSON.stringify(this.records));
  }

  override clear(): void {
    AccountManager.it.setLoginServer(undefined);
  }

  setRecords(userName: string): void {
    const { [userName]: _, ...others } = this.records;
    storage.write(RECORDS, JSON.stringify({ ...others, [userName]: '' }));
  }

  /** Stores the account of a successful login. Returns the reason if the login was refused, else an empty text. */
  setAccount(reply: unknown): string {
    const account = readReply(reply);
    if (account.code === REFUSED) return String(account.desc);
    AccountManager.it.setAccountInfo(account as LoginResult);
    const name = account.userName ?? account.openId;
    if (name) this.setRecords(name);
    return '';
  }

  /** Loads the edition's configuration, or the copy saved on this device. Retries until either is available. */
  async reqGameConfig(): Promise<void> {
    while (!GameConfig.isGetConfig()) {
      const url = alwaysNewUrl(GameConfig.getHouTaiGameConfigUrl());
      const reply = await Http.post<GameConfigReply>(url).catch(() => readReply(storage.read(CONFIG)));
      if (!reply || Object.keys(reply).length === 0) await pause(ASK_AGAIN);
      else {
        GameConfig.parseConfig(reply);
        storage.write(CONFIG, JSON.stringify(GameConfig.gameConfigInfo));
      }
    }
  }

  async reqRegAccount(userName: string, password: string): Promise<string> {
    return (await refusalOf(register({ userName, password }))) || this.reqLoginAccount(userName, password);
  }

  reqLoginAccount(userName: string, password: string): Promise<string> {
    return refusalOf(login({ userName, password }).then((account) => this.setAccount({ ...account, userName })));
  }

  async reqServerList(): Promise<readonly ServerEntry[]> {
    for (;;) {
      const servers = await fetchServerList(AccountManager.it.getAccountInfo()!);
      if (servers) return servers;
      await pause(ASK_AGAIN);
    }
  }

  reqPlayerList(): Promise<RoleListReply | null> {
    return fetchRoleList(AccountManager.it.getAccountInfo()!);
  }

  /** Loads the server and role lists, and selects a server. Returns false if the role list can't be loaded. */
  async reqLists(): Promise<boolean> {
    const [servers, roles] = await Promise.all([this.reqServerList(), this.reqPlayerList()]);
    if (!roles) return false;
    storeLoginLists(AccountManager.it.getAccountInfo()!, servers, roles);
    AccountManager.it.setLoginServer(AccountManager.it.getLastLoginServer());
    return true;
  }

  /** Returns true if the login service confirms the account. */
  async reqLoginCheck(): Promise<boolean> {
    const account = AccountManager.it.getAccountInfo()!;
    const serverId = AccountManager.it.getLoginServer()?.id;
    const fields = { ...loginCheckFields(account), serverId, timestamp: Date.now() };
    const reply = await Http.post<LoginCheckReply>(GameConfig.checkUserLoginUrl, fields).catch(() => null);
    if (Number(reply?.resultCode) !== 1 || !reply?.serverSign || !reply.loginCheckTime) return false;
    account.confirm(reply);
    return true;
  }
}

async function refusalOf(answer: Promise<unknown>): Promise<string> {
  try {
    return String((await answer) ?? '');
  } catch (reason) {
    if (reason instanceof AccountRefusal) return reason.text;
    throw reason;
  }
}
