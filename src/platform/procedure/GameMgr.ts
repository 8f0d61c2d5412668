import { GlobalData } from '#data/player/GlobalData';
import { RPProxy } from '#data/redpoint/RPProxy';
import { clock } from '#engine/Clock';
import { isTestDeployment } from '#framework/config/deployments';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { WindowMgr } from '#framework/config/WindowMgr';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { type LoginRequest, platformHooks } from '../hooks';
import { ErrorCatch } from '../log/ErrorCatch';
import { LogEvent } from '../log/LogEvent';
import { AccountManager } from '../login/AccountManager';
import { talk } from '../login/talk';
import { simulateMiniGameHost } from '../sdk/hostLook';
import { readReply } from '../sdk/readReply';
import { SdkPlatform } from '../sdk/SdkPlatform';
import { copyInPage } from './copyInPage';
import { ExitProcedure } from './ExitProcedure';
import { GameProcedure } from './GameProcedure';
import { LoadManager } from './LoadManager';
import { SessionEndDialog } from './SessionEndDialog';
import { sendLoginRequests } from './sendLoginRequests';
import { withTimeout } from './withTimeout';

/** Views of the login that may still be open when the game opens. */
const LOGIN_VIEWS = [
  'NoticeLoginView',
  'ServerListView',
  'CreateRoleMediator',
  'LoginMainMediator',
  'LoginView',
  'CommonHelpDialog',
];

/** Delay before failed login requests for optional data are repeated: the server may have been busy. */
const RETRY_DELAY = 10 * Second;

/** Manages a game session, from the connection to the game server until the return to the login. */
export class GameMgr {
  static get it(): GameMgr {
    return singleton(this);
  }

  /** Number of the session. Increases when the player leaves, so that pending callbacks of the old session can stop. */
  session = 0;

  constructor() {
    AppFacade.it.listen(this, { logException: (text) => LogEvent.logException(text) });
  }

  /**
   * Called at the start of each login. The analytics count it as a new app start if the player has switched the account
   * or server, or has left the game after losing the connection.
   */
  initGame(): void {
    ErrorCatch.instance.init();
    if (Global.OPEN_FLAG === 4 || Global.isSwitch) LogEvent.deviceActivation();
    Global.isSwitch = false;
  }

  /** Called when a server is selected. Loads the login notices. */
  loginGame(): void {
    const account = AccountManager.it.getAccountInfo();
    if (Global.isJuHeHouTai && account) EventCenter.event(NotifyName.JUHE_LOGIN_NOTICE, [account.noticeData]);
    else notice(NotifyName.NOTICE_SEND_LOGIN);
  }

  /** Connects to the selected game server. Rejects if it can't be reached. */
  async connectNetWork(): Promise<void> {
    const { address, port } = AccountManager.it.getLoginServer()!;
    LogEvent.connectSocketStart();
    try {
      await withTimeout(SocketMgr.it.connect(address, port));
    } catch (event) {
      LogEvent.connectSocketCompleted(false, `${address}:${port}`);
      throw event;
    }
    LogEvent.connectSocketCompleted(true);
    AccountManager.it.saveServerIdCache();
    EventCenter.eventAll(NotifyName.GAME_SERVER_SUC);
  }

  /** Loads the player's data for all features. Returns false if essential data is missing or the player has left. */
  async requestGame(): Promise<boolean> {
    const { session } = this;
    const missing = await sendLoginRequests(platformHooks.loginRequests());
    if (missing.some(({ essential }) => essential) || session !== this.session) return false;
    Global.isShowNetLoading = true;
    // Turn off the guide before setting `isRequestEnd`: that loads the first view, which depends on the guide.
    if (WindowMgr.ins().urlParams.guide === '1') Global.enableGuide = false;
    LoadManager.it.isRequestEnd = true;
    EventCenter.eventAll(NotifyName.SEND_SERVER_PROTO_END);
    EventCenter.eventAll(NotifyName.GameRedPointInit);
    if (missing.length > 0) clock.real.once(RETRY_DELAY, this, this.askAgain, [missing]);
    return true;
  }

  /** Reloads the data of all features after a reconnect, without showing the busy overlay. */
  async refreshGame(): Promise<void> {
    await this.askAgain(platformHooks.loginRequests());
    if (!Global.isShowNetLoading) return;
    await SocketMgr.it.quietly(() => {
      AppFacade.it.tell(NotifyName.GAME_REFRESHED);
      return RPProxy.re.sendRedPointList();
    });
  }

  /** Sends login requests again, without the busy overlay. Does nothing if the player has left the game. */
  async askAgain(requests: readonly LoginRequest[]): Promise<void> {
    if (!Global.isShowNetLoading) return;
    await sendLoginRequests(
      requests.map((request) => ({ ...request, send: () => SocketMgr.it.quietly(request.send) })),
    );
  }

  /** Opens the first view, if all data and files are loaded. */
  openGameView(): void {
    const loads = LoadManager.it;
    if (!loads.isRequestEnd || !loads.isLoaded) return;
    loads.isRequestEnd = false;
    const { wxGame } = WindowMgr.ins().urlParams;
    if (wxGame === '1' && !host.isMiniGame && isTestDeployment(GameConfig.websiteType)) simulateMiniGameHost();
    void this.leaveLogin(platformHooks.openFirstView());
    void RPProxy.re.sendRedPointList();
    notice(NotifyName.NOTICE_SEND_ROLL);
    notice(NotifyName.NOTICE_SEND_ACTIVITY);
    EventCenter.event(NotifyName.OPEN_GAME_VIEW);
  }

  /** Closes the login views once the first view of the game is open, so that the screen is never empty. */
  private async leaveLogin(firstViewStands: Promise<unknown>): Promise<void> {
    const { session } = this;
    await firstViewStands;
    if (session !== this.session) return;
    for (const name of LOGIN_VIEWS) ViewMgr.it.popByName(name);
  }

  /** Shows why the session has ended, then returns to the login. */
  onLogout(text = Language.b1): void {
    const leave = (): void => this.exitGame();
    ViewMgr.it.push(SessionEndDialog, {
      content: text,
      confirm: leave,
      cancel: leave,
      isSingleBtn: true,
      hideCloseBtn: true,
      isCloseOnSide: false,
    });
  }

  /** Disconnects and returns to the login view. With `ignoreLogin`, the player stays logged in on the platform. */
  forceExitGame(ignoreLogin = false): void {
    Global.isIgnoreLoginAfterLogout = ignoreLogin;
    SocketMgr.it.disconnect();
    this.exitGame();
  }

  exitGame(): void {
    if (Global.isIgnoreLoginAfterLogout && !GlobalData.isNew) AccountManager.it.keepRole(GlobalData.player);
    this.session++;
    Global.isAcitveQuit = true;
    Global.isSdkLogin = false;
    GameProcedure.enterProcedure(ExitProcedure.it);
  }

  copyText2Clipboard(text: string, tip = Language.p645): void {
    if (!text) return;
    const tell = (ok: boolean): void => talk.tip(ok ? tip : Language.p966);
    const platform = SdkPlatform.instance;
    // Show no message here: the mini-game host shows its own.
    if (host.isMiniGame) platform.copy(text, () => {});
    else if (host.isNative) {
      platform.sendMessageToPlatform({ type: 'copy', config: text, text }, (reply) => {
        tell(readReply(reply).code > 0);
      });
    } else {
      void copyInPage(text).then(tell);
    }
  }
}

function notice(eventName: 'NOTICE_SEND_LOGIN' | 'NOTICE_SEND_ROLL' | 'NOTICE_SEND_ACTIVITY'): void {
  EventCenter.event(NotifyName.NOTICE, { eventName });
}
