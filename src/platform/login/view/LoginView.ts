import { clearTweens, tween } from '#engine/Tween';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { eSystemType } from '#framework/enums/eSystemType';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { EServerState } from '#framework/enums/servers';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { pickRandom } from '#framework/util/pickRandom';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { view } from '#framework/view/view';
import { MusicManager } from '#kit/sound/MusicManager';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { LoginViewUI } from '#ui/platform/login/LoginView';
import { BeMgr } from '../../behaviour/BeMgr';
import { Localization } from '../../edition/Localization';
import { LogEvent } from '../../log/LogEvent';
import { NoticeProxy } from '../../notice/NoticeProxy';
import { GameMgr } from '../../procedure/GameMgr';
import { LoadManager, type LoadReport } from '../../procedure/LoadManager';
import { SdkPlatform } from '../../sdk/SdkPlatform';
import { AccountManager } from '../AccountManager';
import { EnterGame } from '../EnterGame';
import { LoginProcedure } from '../LoginProcedure';
import { askToReload, openGame } from '../openGame';
import { talk } from '../talk';
import { ServerListView } from './ServerListView';
import { serverStateIcon } from './serverStateIcon';
import { showVersions } from './showVersions';

/**
 * Milliseconds until the login music starts, between two loading texts, and between two login attempts. The music
 * starts late, so that players who log in quickly don't have to download it.
 */
const MUSIC_AFTER = 50_000;
const STORY_EVERY = 5_000;
const LOGIN_AGAIN = 1_000;

/** Login view: shows the chosen server, the start button and the loading progress. */
export class LoginView extends view(LoginViewUI) {
  protected override _isEventSwitch = true;
  /** Displayed loading progress, from 0 to 1. Animated towards the reported value. */
  private readonly bar = { value: 0 };

  protected override listens(): EventHandlers {
    return {
      [NotifyName.GET_GAME_CFG_JSON]: this.showBranding,
      [NotifyName.INIT_SERVER_ITEM]: this.showServer,
      [NotifyName.ON_SDK_LOGIN_SUC]: this.onLogin,
      [NotifyName.ON_REFRESH_CHAPTER]: this.showServer,
      [NotifyName.LOGIN_VIEW_BTN_VISIBLE]: this.offerLogin,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.sendNotification(NotifyName.OPEN_LOGIN_VIEW);
    this.sendNotification(NotifyName.REMOVE_PRE_LOADING_BG);
    ui.imgBG.on('click', this, this.askPlatform);
    ui.btnViewLogin.on('click', this, this.askPlatform);
    ui.btnLogin.on('click', this, this.onStart);
    ui.btnServerList.on('click', this, () => pushView(ui.btnServerList, ServerListView));
    ui.btnNotice.on('click', this, this.showNotice);
    ui.btnAccount.on('click', this, this.onAccount);
    ui.imgAgeRemind.on('click', this, () => talk.describe(eSystemType.ageRemind, Language.l109));
    ui.lblAgree1.on('click', this, () => talk.describe(Localization.getAgreeStatement1()));
    ui.lblAgree2.on('click', this, () => talk.describe(Localization.getAgreeStatement2()));
    ui.check.on('change', this, () => UserLocalStore.setAgreeStatementCheck(ui.check.selected));
    Localization.showFcmTips(ui.boxTips);
    Localization.showAgeRemind(ui.imgAgeRemind);
    Localization.showAccount(ui.btnAccount);
    ui.timer(MUSIC_AFTER, () => MusicManager.ins().playMusic('denglu'));
  }

  protected override updateUI(): void {
    const { ui } = this;
    Global.isAcitveQuit = false;
    this.showLoadingBar(false);
    ui.check.selected = UserLocalStore.getAgreeStatementCheck();
    this.showBranding();
    showVersions(ui);
    this.showServer();
  }

  protected override onClose(): void {
    clearTweens(this.bar);
    LoadManager.it.clearLoadProgress();
  }

  /**
   * Shows the logo and the licence numbers. Runs again when the configuration has loaded, because that can change them.
   */
  private showBranding(): void {
    Localization.showLogo(this.ui.imgLogo);
    Localization.showISBN(this.ui.boxISBN);
  }

  private showServer(): void {
    const { ui } = this;
    const server = AccountManager.it.getLoginServer();
    const icon = serverStateIcon(server?.state ?? EServerState.Good);
    ui.boxInfo.visible = Global.isSdkLogin && !ui.boxLoading.visible;
    ui.textDis.text = server?.name ?? '';
    ui.imgNew.visible = !!server?.isNew;
    ui.imgState.visible = !!icon;
    if (icon) ui.imgState.skin = icon;
  }

  private onLogin(): void {
    this.showServer();
    const { it } = AccountManager;
    // In the mini-game host, new players enter the game without a tap, except after they have left a game.
    const isFirst = Global.OPEN_FLAG === 1 && GameMgr.it.session === 0;
    if (!host.isMiniGame || !isFirst || it.isHaveRole() || !it.getLoginServer()) return;
    LogEvent.clickStartGame('auto');
    this.startLoad();
  }

  private offerLogin(isRefused: boolean): void {
    this.ui.btnViewLogin.visible = isRefused;
    if (isRefused) this.ui.boxInfo.visible = false;
  }

  /** Logs in on the platform again after a tap, if the player isn't logged in. Ignores further taps for a second. */
  private askPlatform(): void {
    const { ui } = this;
    if (Global.isSdkLogin || !GameConfig.isGetConfig() || ui.imgBG.mouseEnabled === false) return;
    ui.imgBG.mouseEnabled = false;
    ui.timer(LOGIN_AGAIN, () => {
      ui.imgBG.mouseEnabled = true;
    });
    LoginProcedure.it.loginSDK();
  }

  private showNotice(): void {
    const notice = NoticeProxy.re.getNotice(eNOTICE_TYPE.LOGIN);
    if (notice?.pages.length)
      EventCenter.event(NotifyName.NOTICE, { eventName: NotifyName.NOTICE_OPEN, args: { notice } });
    else talk.tip(Language.p647);
  }

  /** Opens the account page of the native shell. In a browser, lets the player log in with another account. */
  private onAccount(): void {
    if (SdkPlatform.isNative) SdkPlatform.instance.sendMessageToPlatform({ type: 'showUserCenter' }, () => {});
    else if (GameConfig.isGetConfig()) {
      // Ask for an account, even if the player is still logged in after leaving a server.
      Global.isIgnoreLoginAfterLogout = false;
      LoginProcedure.it.loginSDK();
    }
  }

  private onStart(): void {
    const { ui } = this;
    const server = AccountManager.it.getLoginServer();
    if (ui.boxAgree.visible && !ui.check.selected) {
      talk.tip(Language.w80);
      return;
    }
    LogEvent.clickStartGame();
    if (!server) talk.tip(Language.b35);
    else if (!AccountManager.it.getRoles()) {
      talk.ask({ content: Language.p516, confirm: () => void LoginProcedure.it.doLogin() });
    } else {
      const ban = EnterGame.it.ban(server);
      const obstacle = EnterGame.it.obstacle(server);
      if (ban) talk.ask({ content: ban, confirm: () => {} });
      else if (obstacle) talk.tip(obstacle);
      else {
        BeMgr.it.bindCode(ui.btnLogin, CmdCode.PlayerLogin);
        this.startLoad();
      }
    }
  }

  private startLoad(): void {
    LogEvent.loadingPre();
    this.showLoadingBar(true);
    this.bar.value = 0;
    this.tellStories();
    LoadManager.it
      .enterGameLoad(
        (report) => this.onProgress(report),
        (text) => this.showStage(text),
      )
      .catch(askToReload);
  }

  /** Shows either the loading bar or the login controls. */
  private showLoadingBar(on: boolean): void {
    const { boxLoading, boxSide, boxInfo, boxAgree } = this.ui;
    boxLoading.visible = on;
    boxSide.visible = !on;
    if (on) boxInfo.visible = boxAgree.visible = false;
    else Localization.showBoxAgreeStatement(boxAgree);
  }

  private onProgress({ value, duration, tips, request, finish }: LoadReport): void {
    this.showStage(tips);
    if (request) {
      LogEvent.loadingCompleted();
      void EnterGame.it.start();
    }
    tween(this.bar, { value }, duration, {
      replace: true,
      step: () => {
        this.ui.pbLoading2.value = this.bar.value;
      },
      done: () => {
        if (finish) openGame();
      },
    });
  }

  private showStage(text: string): void {
    this.ui.lbLoading.text = `[${text}]`;
  }

  private tellStories(): void {
    const { lbStory } = this.ui;
    const stories = readStories(GameConfig.gameConfig().channelJsonConfigs?.loading_story);
    const tell = (): void => {
      lbStory.text = pickRandom(stories) ?? '';
    };
    tell();
    lbStory.timerLoop(STORY_EVERY, tell);
  }
}

function readStories(text = '[]'): readonly string[] {
  try {
    const stories = JSON.parse(text);
    return Array.isArray(stories) ? stories.map(String) : [];
  } catch {
    return [];
  }
}
