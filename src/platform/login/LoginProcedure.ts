import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { GameConfig, type GameConfigReply } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { WindowMgr } from '#framework/config/WindowMgr';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { Http } from '#framework/net/Http';
import { NetRefusal } from '#framework/net/NetRefusal';
import { singleton } from '#framework/singleton';
import { pause } from '#framework/time/pause';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ABTestMgr } from '../abtest/ABTestMgr';
import { platformHooks } from '../hooks';
import { withoutCredentials } from '../log/credentials';
import { LogEvent } from '../log/LogEvent';
import { GameMgr } from '../procedure/GameMgr';
import type { LoginFlow } from '../procedure/GameProcedure';
import { withTimeout } from '../procedure/withTimeout';
import { type LoginResult, SdkPlatform } from '../sdk/SdkPlatform';
import { AccountManager } from './AccountManager';
import type { AccountVO } from './AccountVO';
import { LoginGameProxy } from './LoginGameProxy';
import { reload } from './openGame';
import {
  fetchRoleList,
  fetchServerList,
  type LoginCheckReply,
  loginCheckFields,
  storeLoginLists,
  tryRepeatedly,
} from './services';
import { talk } from './talk';
import { LoginView } from './view/LoginView';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Whether the platform refused the login. If so, the login view shows a login button. */
    [NotifyName.LOGIN_VIEW_BTN_VISIBLE]: boolean;
  }
}

const CONFIG_ATTEMPTS = 10;
const CONFIG_PAUSE = 500;
/** Number of failed login checks after which the player has to retry or reload the page. */
const CHECK_ATTEMPTS = 7;
const TOKEN_TIMED_OUT = 206;

/** Logs the player in and selects a game server. Runs at start-up and after every logout. */
export class LoginProcedure implements LoginFlow {
  static get it(): LoginProcedure {
    return singleton(this);
  }

  private checkFailures = 0;
  /**
   * Number of the current login attempt. Changes whenever the login starts or ends, so that pending callbacks of
   * earlier attempts can stop.
   */
  private entry = 0;

  enterProcedure(): void {
    this.entry++;
    GameMgr.it.initGame();
    GlobalData.isKick = false;
    // In a browser, load the configuration again after a logout: testers may have changed it.
    const isStale = Global.isAcitveQuit && !host.isNative && !host.isMiniGame;
    ViewMgr.it.push(LoginView);
    if (GameConfig.isGetConfig() && !isStale) this.onGetConfig();
    else void this.initGameConfig();
  }

  exitProcedure(): void {
    this.entry++;
  }

  /** Creates a role. The server chooses its name. */
  async makeRole(): Promise<unknown> {
    const { entry } = this;
    const inviter = await platformHooks.inviter();
    if (entry !== this.entry) throw new NetRefusal();
    return withTimeout(LoginGameProxy.re.sendPlayerReg(inviter));
  }

  private async initGameConfig(): Promise<void> {
    const { entry } = this;
    // The login view has no login button before the configuration arrives. After a second, show the loading overlay.
    clock.real.once(Second, this, () => entry === this.entry && ViewMgr.it.showLoading(true));
    const reply = await this.fetchConfig();
    if (entry !== this.entry) return;
    clock.real.clearAll(this);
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

  private async fetchConfig(): Promise<GameConfigReply | null> {
    const held = Global.gameConfigDataTemp;
    Global.gameConfigDataTemp = null;
    if (held) {
      LogEvent.getGameConfigJsonStart(0);
      return held;
    }
    const url = GameConfig.getHouTaiGameConfigUrl(WindowMgr.ins().urlParams.versionName);
    return tryRepeatedly(CONFIG_ATTEMPTS, async (failures) => {
      if (failures > 0) await pause(CONFIG_PAUSE);
      LogEvent.getGameConfigJsonStart(failures);
      return Http.post(url);
    });
  }

  private onGetConfig(): void {
    void ABTestMgr.loadConfig();
    if (WindowMgr.ins().urlParams.native && !Global.isIgnoreLoginAfterLogout) this.checkUpdate();
    this.loginSDK();
  }

  /** Sends the current version numbers to the native shell, which updates itself if needed. The login doesn't wait. */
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

  /**
   * Logs in on the platform. If the player has only left a server and is still logged in, selects that server again.
   */
  loginSDK(): void {
    if (Global.isIgnoreLoginAfterLogout && AccountManager.it.getAccountInfo()) {
      Global.isSdkLogin = true;
      // Select the server that was just played: the role list may not contain it yet.
      this.setServer(AccountManager.it.getLoginServer());
      return;
    }
    LogEvent.SDKLoginStart();
    SdkPlatform.instance.login({}, (reply: LoginResult | string) => this.login2Sdk(reply));
  }

  private login2Sdk(reply: LoginResult | string): void {
    try {
      this.onPlatformLogin(typeof reply === 'string' ? JSON.parse(reply) : reply);
    } catch (error) {
      // Log only the error's name: its message quotes the reply, which contains credentials.
      LogEvent.logException(`sdk login errCatch:${(error as Error).name}`);
      this.onPlatformLogin({ result: -1 });
    }
  }

  private onPlatformLogin(reply: LoginResult): void {
    const isRefused = Number(reply.result) < 0;
    const text = withoutCredentials(reply);
    Global.isSdkLogin = !isRefused;
    AppFacade.it.sendNotification(NotifyName.LOGIN_VIEW_BTN_VISIBLE, isRefused);
    LogEvent.SDKLoginCompleted(!isRefused, text);
    if (isRefused) {
      LogEvent.logException(`sdk login err:${text}`);
      talk.tip(Language.b40 + (reply.msg ? `:${reply.msg}` : ''));
      return;
    }
    AccountManager.it.setAccountInfo(reply);
    void this.verifyLogin();
    platformHooks.featuresReady().then(
      () => platformHooks.accountKnown(),
      () => {},
    );
  }

  private async verifyLogin(): Promise<void> {
    const { entry } = this;
    const account = AccountManager.it.getAccountInfo()!;
    ViewMgr.it.showLoading(true);
    const isVerified = await this.checkAccount(account);
    if (entry !== this.entry) return;
    ViewMgr.it.showLoading(false);
    if (isVerified) await this.doLogin(account);
    else if (isVerified === null) this.askAgain(Language.connectFailed, () => void this.verifyLogin());
    else talk.ask({ content: Language.p523, confirm: reload });
  }

  /** Checks the login, with retries. Returns false if it's refused, or null if the service can't be reached. */
  private async checkAccount(account: AccountVO): Promise<boolean | null> {
    const { entry } = this;
    let isHeard = false;
    while (entry === this.entry && this.checkFailures < CHECK_ATTEMPTS) {
      LogEvent.loginCheckStart();
      const reply = await Http.post<LoginCheckReply>(GameConfig.checkUserLoginUrl, loginCheckFields(account)).catch(
        () => null,
      );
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
      isHeard = !!reply;
      if (reply) {
        const text = reply.resultMsg || Language.p522;
        LogEvent.loginCheckCompleted(false, text);
        talk.tip(text);
      }
    }
    if (entry !== this.entry) return false;
    LogEvent.loginCheckCompleted(false, `verifyLoginCount:${this.checkFailures}`);
    LogEvent.logException(`login check failed ${this.checkFailures} times`);
    if (isHeard) return false;
    this.checkFailures = 0;
    return null;
  }

  /** Loads the server and role lists, then selects a server. Offers a retry if one of the lists can't be loaded. */
  async doLogin(account = AccountManager.it.getAccountInfo()!): Promise<void> {
    const { entry } = this;
    AppFacade.it.sendNotification(NotifyName.INIT_SERVER_ITEM);
    ViewMgr.it.showLoading(true);
    const [servers, roles] = await Promise.all([fetchServerList(account), fetchRoleList(account)]);
    if (entry !== this.entry) return;
    ViewMgr.it.showLoading(false);
    if (!servers || !roles) {
      this.askAgain(servers ? Language.p516 : Language.serverListFailed, () => void this.doLogin(account));
      return;
    }
    LogEvent.getLoginServerListCompleted();
    storeLoginLists(account, servers, roles);
    this.setServer();
  }

  private askAgain(content: string, confirm: () => void): void {
    talk.ask({
      content,
      confirm,
      confirmTitle: Language.BtnText.Retry,
      cancel: () => this.loginSDK(),
      cancelTitle: Language.BtnText.Back,
    });
  }

  private setServer(server = AccountManager.it.getLastLoginServer()): void {
    AccountManager.it.setLoginServer(server);
    AppFacade.it.sendNotification(NotifyName.ON_SDK_LOGIN_SUC);
    GameMgr.it.loginGame();
  }
}
