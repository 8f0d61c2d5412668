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
 * Handles promotions to a higher grade (social rank), the daily pay, the signature and pranks. Also decides whether
 * automatic dialogs have to wait.
 */
export class IdentityProxy extends BaseProxy {
  static override readonly NAME: string = 'IdentityProxy';
  declare static readonly re: IdentityProxy;

  /** Id of the player's grade (social rank) before the latest promotion. */
  lastGrade = 0;
  /**
   * Additional checks whether the player is busy, for example because a battle was requested. Other features add their
   * checks in `plug`.
   */
  static readonly busy: (() => boolean)[] = [];

  private ignoresBusyViews = false;

  override onRegister(): void {
    // Only notifies the listeners: `PlayerBc` has already updated the level.
    handleBroadcast(CmdCode.LevelUpBc, this);
    handleBroadcast(CmdCode.PlayerPrankBc, this, ({ prank }) => {
      if (prank?.targetId === GlobalData.player.playerId) GlobalData.player.prank = prank;
    });
    // Hide yesterday's pay immediately. The facade notifies later, when the server may already have offered the new
    // day's pay.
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

  /** Requests the pranks (`type` 2) or the flowers (`type` 1) that the player received. */
  sendPrankQuery = (type: number) => request(CmdCode.PrankQuery, { type });

  /** Shows waiting dialogs after a battle or a story level, even if its view (see `BUSY_VIEWS`) is still open. */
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
