import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { WindowMgr } from '#framework/config/WindowMgr';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { Http } from '#framework/net/Http';
import { single } from '#framework/single';
import { Global } from '#framework/util/Global';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import { withoutCredentials } from '../log/credentials';
import { ErrorCatch } from '../log/ErrorCatch';
import { FlumeClient } from '../log/FlumeClient';
import { LogEvent } from '../log/LogEvent';
import { GameMgr } from '../procedure/GameMgr';
import type { Procedure } from '../procedure/GameProcedure';
import { type LoginResult, SdkPlatform } from '../sdk/SdkPlatform';
import { AccountManager } from './AccountManager';
import type { AccountVO, LoginCheck, RoleList } from './AccountVO';
import type { ServerEntry } from './ServerVO';
import { talk } from './talk';
import { LoginView } from './view/LoginView';

const CONFIG_ATTEMPTS = 10;
const CONFIG_PAUSE = 500;
/** How often a login may be checked until the page is loaded again. */
const CHECK_ATTEMPTS = 7;
const LIST_ATTEMPTS = 4;
const TOKEN_TIMED_OUT = 206;

type CheckReply = LoginCheck & {
  readonly resultCode?: number;
  readonly resultMsg?: string;
  readonly other?: string | number;
};

/** From a started engine to a chosen game server. Entered at start-up and after every logout. */
export class LoginProcedure implements Procedure {
  static get it(): LoginProcedure {
    return single(this);
  }

  private checkFailures = 0;
  /** Counts the entries: what an earlier one still waits for concerns nobody any more. */
  private entry = 0;

  enterProcedure(): void {
    this.entry++;
    GameMgr.it.initGame();
    GlobalData.isKick = false;
    ErrorCatch.instance.init();
    // Whoever tests logs out to try something else, perhaps another configuration.
    const isStale = Global.isAcitveQuit && !host.isNative && !host.isMiniGame;
    ViewMgr.it.push(LoginView);
    if (GameConfig.isGetConfig() && !isStale) this.onGetConfig();
    else void this.initGameConfig();
  }

  exitProcedure(): void {
    this.entry++;
  }

  private async initGameConfig(): Promise<void> {
    const { entry } = this;
    const reply = await this.fetchConfig();
    if (entry !== this.entry) return;
    ViewMgr.it.clearLoading();
    if (!reply) {
      talk.ask({ content: Language.p1, confirm: () => void this.initGameConfig() });
      return;
    }
    GameConfig.parseConfig(reply);
    LogEvent.getGameConfigJsonCompleted();
    AppFacade.it.sendNotification(NotifyName.GET_GAME_CFG_JSON);
    this.onGetConfig();
  }

  private async fetchConfig(): Promise<any> {
    const held = Global.gameConfigDataTemp;
    Global.gameConfigDataTemp = null;
    if (held) return held;
    const url = GameConfig.getHouTaiGameConfigUrl(WindowMgr.ins().urlParams.versionName);
    return attempt(CONFIG_ATTEMPTS, async (failures) => {
      if (failures === 1) ViewMgr.it.showLoading(true);
      if (failures > 0) await pause(CONFIG_PAUSE);
      LogEvent.getGameConfigJsonStart(failures);
      return Http.post(url);
    });
  }

  private onGetConfig(): void {
    if (WindowMgr.ins().urlParams.native && !Global.isIgnoreLoginAfterLogout) this.checkUpdate();
    this.loginSDK();
  }

  /** The native shell updates itself; nobody waits for it. */
  private checkUpdate(): void {
    const { verCode, lowestAppUpdate } = GameConfig.upgradeConfig();
    const url = GameConfig.getUpdateUrl();
    SdkPlatform.instance.sendMessageToPlatform(
      {
        type: 'checkUpdate',
        lastFullPackageVerCode: lowestAppUpdate?.verCode,
        url,
        apkName: url.slice(url.lastIndexOf('/') + 1, -'.apk'.length),
        lastResVerCode: verCode,
      },
      () => {},
    );
  }

  /** Also started by the login view when the player asks for it again. */
  loginSDK(): void {
    if (Global.isIgnoreLoginAfterLogout && AccountManager.it.getAccountInfo()) {
      this.setServer();
      return;
    }
    LogEvent.SDKLoginStart();
    SdkPlatform.instance.login({}, (reply: LoginResult | string) => this.login2Sdk(reply));
  }

  private login2Sdk(reply: LoginResult | string): void {
    try {
      this.onPlatformLogin(typeof reply === 'string' ? JSON.parse(reply) : reply);
    } catch (error) {
      // Only the name: a parser quotes the reply, and that holds credentials.
      LogEvent.logException(`sdk login errCatch:${(error as Error).name}`);
      this.onPlatformLogin({ result: -1 });
    }
  }

  private onPlatformLogin(reply: LoginResult): void {
    const isRefused = Number(reply.result) < 0;
    const text = withoutCredentials(reply);
    AppFacade.it.sendNotification(NotifyName.LOGIN_VIEW_BTN_VISIBLE, isRefused);
    LogEvent.SDKLoginCompleted(!isRefused, text);
    if (isRefused) {
      LogEvent.logException(`sdk login err:${text}`);
      talk.tip(Language.b40 + (reply.msg ? `:${reply.msg}` : ''));
      return;
    }
    Global.isSdkLogin = true;
    AccountManager.it.setAccountInfo(reply);
    void this.verifyLogin();
  }

  private async verifyLogin(): Promise<void> {
    const { entry } = this;
    const account = AccountManager.it.getAccountInfo()!;
    ViewMgr.it.showLoading(true);
    const isVerified = await this.isVerified(account);
    if (entry !== this.entry) return;
    ViewMgr.it.showLoading(false);
    if (isVerified) await this.doLogin(account);
    else talk.ask({ content: Language.p523, confirm: reload });
  }

  /** Asks until the login is confirmed or hopeless. */
  private async isVerified(account: AccountVO): Promise<boolean> {
    const { entry } = this;
    while (entry === this.entry && this.checkFailures < CHECK_ATTEMPTS) {
      LogEvent.loginCheckStart();
      const reply = await Http.post<CheckReply>(GameConfig.checkUserLoginUrl, checkFields(account)).catch(() => null);
      if (reply && Number(reply.resultCode) === 1) {
        account.confirm(reply);
        LogEvent.loginCheckCompleted(true);
        return true;
      }
      if (Number(reply?.other) === TOKEN_TIMED_OUT) {
        LogEvent.logException('login check: the token timed out');
        return false;
      }
      this.checkFailures++;
      if (reply) {
        const text = reply.resultMsg || Language.p522;
        LogEvent.loginCheckCompleted(false, text);
        talk.tip(text);
      }
    }
    LogEvent.loginCheckCompleted(false, `verifyLoginCount:${this.checkFailures}`);
    LogEvent.logException(`login check failed ${this.checkFailures} times`);
    return false;
  }

  /** Also asked for again when the player starts without a list of roles. */
  async doLogin(account = AccountManager.it.getAccountInfo()!): Promise<void> {
    const { entry } = this;
    AppFacade.it.sendNotification(NotifyName.INIT_SERVER_ITEM);
    ViewMgr.it.showLoading(true);
    const [servers, roles] = await Promise.all([serverList(account), roleList(account)]);
    if (entry !== this.entry) return;
    ViewMgr.it.showLoading(false);
    if (!servers || !roles) {
      const content = servers ? Language.p516 : Language.serverListFailed;
      talk.ask({
        content,
        confirm: () => void this.doLogin(account),
        confirmTitle: Language.BtnText.Retry,
        cancel: () => this.loginSDK(),
        cancelTitle: Language.BtnText.Back,
      });
      return;
    }
    LogEvent.getLoginServerListCompleted();
    AccountManager.it.setServerList(servers);
    AccountManager.it.setPlayerNameUrlResult(roles);
    const own = AccountManager.it.getRoles() ?? UserLocalStore.getLoginServerIdList(account.openId);
    for (const server of AccountManager.it.getServerList()) {
      server.mainServer = own.some(({ serverId }) => Number(serverId) === server.id);
    }
    AccountManager.it.transformationServerVO();
    this.setServer();
  }

  private setServer(): void {
    AccountManager.it.setLoginServer(AccountManager.it.getLastLoginServer());
    AppFacade.it.sendNotification(NotifyName.ON_SDK_LOGIN_SUC);
    GameMgr.it.loginGame();
  }
}

function checkFields(account: AccountVO): Record<string, unknown> {
  const { partitionKey, smallChannelSimpleName, channelPackCode, userType } = GameConfig.gameConfig();
  return {
    bigChannel: partitionKey,
    smallChannel: smallChannelSimpleName,
    smallChannelPack: channelPackCode,
    channel: channelPackCode,
    openId: account.openId,
    userType,
    // The service decodes this one twice.
    token: encodeURIComponent(account.token),
    sessionid: account.sessionid,
    deviceId: account.deviceId,
    loginData: account.extInfo,
    clientVersion: GameConfig.VersionCode,
    type: eNOTICE_TYPE.LOGIN,
    ...(Global.isJuHeHouTai && { v: 1 }),
  };
}

async function serverList(account: AccountVO): Promise<readonly ServerEntry[] | null> {
  LogEvent.getServerListStart();
  const url = GameConfig.getParttitionUrl(account.userType, account.openId);
  const reply = account.serverData ?? (await attempt<AccountVO['serverData']>(LIST_ATTEMPTS, () => Http.post(url)));
  if (!reply) return null;
  LogEvent.getServerListCompleted();
  return reply.serverList ?? [];
}

async function roleList(account: AccountVO): Promise<RoleList | null> {
  LogEvent.getLoginServerStart();
  const { userType, smallChannelSimpleName: smallChannel } = GameConfig.gameConfig();
  const fields = { userType, ...(account.openId && { openId: account.openId }), smallChannel };
  const reply = account.playerData
    ? { code: 200, succeed: true, content: account.playerData }
    : await attempt<RoleList>(LIST_ATTEMPTS, () => Http.post(GameConfig.playerNameUrl, fields));
  if (reply) LogEvent.getLoginServerCompleted();
  return reply;
}

/** The first answer, or null when all attempts failed. */
async function attempt<T>(times: number, ask: (failures: number) => Promise<T>): Promise<T | null> {
  for (let failures = 0; failures < times; failures++) {
    try {
      return await ask(failures);
    } catch {}
  }
  return null;
}

const pause = (ms: number): Promise<void> => new Promise((resolve) => clock.real.once(ms, {}, resolve));

export function reload(): void {
  LogEvent.refreshGame();
  FlumeClient.send();
  globalThis.location?.reload();
}
