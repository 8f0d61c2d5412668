import { GlobalData } from '#data/player/GlobalData';
import { RPProxy } from '#data/redpoint/RPProxy';
import { clock } from '#engine/Clock';
import { isForTesters } from '#framework/config/deployments';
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
import { showHostLook } from '../sdk/hostLook';
import { readReply } from '../sdk/readReply';
import { SdkPlatform } from '../sdk/SdkPlatform';
import { copyInPage } from './copyInPage';
import { ExitProcedure } from './ExitProcedure';
import { GameProcedure } from './GameProcedure';
import { inTime } from './inTime';
import { LoadManager } from './LoadManager';
import { SessionEndDialog } from './SessionEndDialog';
import { sendAll } from './sendAll';

/** Views of the login road that may still stand when the game opens. */
const LOGIN_VIEWS = [
  'NoticeLoginView',
  'ServerListView',
  'CreateRoleMediator',
  'LoginMainMediator',
  'LoginView',
  'CommonHelpDialog',
];

/** What a busy server refused at the login it may answer soon. Without it she had no partners until the next login. */
const SECOND_CHANCE = 10 * Second;

/** Carries the player from the login into the game, and back. */
export class GameMgr {
  static get it(): GameMgr {
    return singleton(this);
  }

  /** Changes when the player leaves: what an earlier session still waits for concerns nobody any more. */
  session = 0;

  constructor() {
    AppFacade.it.listen(this, { logException: (text) => LogEvent.logException(text) });
  }

  /** The login begins. After a lost connection, and for another account or server, that counts as a start of the game. */
  initGame(): void {
    ErrorCatch.instance.init();
    if (Global.OPEN_FLAG === 4 || Global.isSwitch) LogEvent.deviceActivation();
    Global.isSwitch = false;
  }

  /** A server is chosen: its notices are due. */
  loginGame(): void {
    const account = AccountManager.it.getAccountInfo();
    if (Global.isJuHeHouTai && account) EventCenter.event(NotifyName.JUHE_LOGIN_NOTICE, [account.noticeData]);
    else notice(NotifyName.NOTICE_SEND_LOGIN);
  }

  /** Rejects when the server can't be reached. */
  async connectNetWork(): Promise<void> {
    const { address, port } = AccountManager.it.getLoginServer()!;
    LogEvent.connectSocketStart();
    try {
      await inTime(SocketMgr.it.connect(address, port));
    } catch (event) {
      LogEvent.connectSocketCompleted(false, `${address}:${port}`);
      throw event;
    }
    LogEvent.connectSocketCompleted(true);
    AccountManager.it.saveServerIdCache();
    EventCenter.eventAll(NotifyName.GAME_SERVER_SUC);
  }

  /** Asks for everything that the features know of the player. False when too little came to open the game with. */
  async requestGame(): Promise<boolean> {
    const { session } = this;
    const missing = await sendAll(platformHooks.loginRequests());
    if (missing.some(({ essential }) => essential) || session !== this.session) return false;
    Global.isShowNetLoading = true;
    // Which view comes first hangs on it, and its pictures are loaded now.
    if (WindowMgr.ins().urlParams.guide === '1') Global.enableGuide = false;
    LoadManager.it.isRequestEnd = true;
    EventCenter.eventAll(NotifyName.SEND_SERVER_PROTO_END);
    EventCenter.eventAll(NotifyName.GameRedPointInit);
    if (missing.length > 0) clock.real.once(SECOND_CHANCE, this, this.askAgain, [missing]);
    return true;
  }

  /** After a broken line: whatever was lost with it, the features know everything again. Nobody has to wait for it. */
  async refreshGame(): Promise<void> {
    await this.askAgain(platformHooks.loginRequests());
    if (!Global.isShowNetLoading) return;
    await SocketMgr.it.quietly(() => {
      AppFacade.it.tell(NotifyName.GAME_REFRESHED);
      return RPProxy.re.sendRedPointList();
    });
  }

  /** What login requests would bring now. */
  async askAgain(requests: readonly LoginRequest[]): Promise<void> {
    if (!Global.isShowNetLoading) return;
    await sendAll(requests.map((request) => ({ ...request, send: () => SocketMgr.it.quietly(request.send) })));
  }

  /** Once data and resources are complete. */
  openGameView(): void {
    const loads = LoadManager.it;
    if (!loads.isRequestEnd || !loads.isLoaded) return;
    loads.isRequestEnd = false;
    const { wxGame } = WindowMgr.ins().urlParams;
    if (wxGame === '1' && !host.isMiniGame && isForTesters(GameConfig.websiteType)) showHostLook();
    void this.leaveLogin(platformHooks.openFirstView());
    void RPProxy.re.sendRedPointList();
    notice(NotifyName.NOTICE_SEND_ROLL);
    notice(NotifyName.NOTICE_SEND_ACTIVITY);
    EventCenter.event(NotifyName.OPEN_GAME_VIEW);
  }

  /** Closed any earlier, it would leave her before an empty screen. */
  private async leaveLogin(firstViewStands: Promise<unknown>): Promise<void> {
    const { session } = this;
    await firstViewStands;
    if (session !== this.session) return;
    for (const name of LOGIN_VIEWS) ViewMgr.it.popByName(name);
  }

  /** The session is lost; the player reads why. */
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

  /** `ignoreLogin` keeps the account that is logged in. */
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
    // The mini-game host tells the player itself.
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
