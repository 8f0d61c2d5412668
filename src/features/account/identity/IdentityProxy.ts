import { GlobalData } from '#data/player/GlobalData';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { runIdleCallbacks } from '#framework/view/whenIdle';
import { CmdCode } from '#protocol/codes';

/** Views that promotions and other automatic dialogs must not interrupt. */
const BUSY_VIEWS = [
  'FightView',
  'FightLoadingView',
  'DressMainView',
  'BargainBattleView',
  'MainlineMapView',
  'MainlineChapterView',
];

/**
 * Profile of the player: grade (social rank), daily pay, signature and pranks. Also decides whether automatic dialogs
 * have to wait.
 */
export class IdentityProxy extends BaseProxy {
  static override readonly NAME: string = 'IdentityProxy';
  declare static readonly re: IdentityProxy;

  /** Id of the player's grade (social rank) before the latest promotion. */
  lastGrade = 0;
  /** Checks besides `BUSY_VIEWS`: if any returns true, the player is busy, and automatic dialogs wait. */
  static readonly busy: (() => boolean)[] = [];

  private ignoresBusyViews = false;

  override onRegister(): void {
    // Store nothing here: another message, `PlayerBc`, has already updated the level.
    handleBroadcast(CmdCode.LevelUpBc, this);
    handleBroadcast(CmdCode.PlayerPrankBc, this, ({ prank }) => {
      if (prank?.targetId === GlobalData.player.playerId) GlobalData.player.prank = prank;
    });
    // Hide yesterday's pay at midnight. `AppFacade` notifies too late: the new day's pay may have arrived by then.
    SocketMgr.it.on(CmdCode.HourRefreshBc, this, ({ hour }) => {
      if (hour === 0) GlobalData.player.dailyReward = false;
    });
  }

  override clear(): void {
    this.lastGrade = 0;
  }

  sendIdentityUp() {
    // Remember the old grade: `PlayerBc` updates `identityRefId` before the response arrives.
    const old = GlobalData.player.identityRefId;
    return request(CmdCode.IdentityUp, null, ({ newIdentityRefId }) => {
      this.lastGrade = old;
      GlobalData.player.identityRefId = newIdentityRefId;
      GlobalData.player.dailyReward = true;
    });
  }

  sendIdentityDailyReward = () =>
    request(CmdCode.IdentityDailyReward, null, () => {
      GlobalData.player.dailyReward = false;
    });

  sendrModifyDeclaration = (newDeclaration: string) => request(CmdCode.PlayerModifyDeclaration, { newDeclaration });

  /** Requests the history of pranks (`type` 2) or flowers (`type` 1) that the player received. */
  sendPrankQuery = (type: number) => request(CmdCode.PrankQuery, { type });

  /** Opens the dialogs that waited while a battle or story level ran, even if its view hasn't closed yet. */
  lookUp(): void {
    this.ignoresBusyViews = true;
    runIdleCallbacks();
    this.ignoresBusyViews = false;
  }

  checkWaitingShow(): boolean {
    if (this.ignoresBusyViews) return false;
    return BUSY_VIEWS.some((name) => ViewMgr.it.getMediator(name)) || IdentityProxy.busy.some((isBusy) => isBusy());
  }
}
