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

/** Promotions, daily pay, signature and pranks. Also decides whether automatic dialogs have to wait. */
export class IdentityProxy extends BaseProxy {
  static override readonly NAME: string = 'IdentityProxy';
  declare static readonly re: IdentityProxy;

  /** Grade before the latest promotion. */
  lastGrade = 0;
  /** More conditions under which the player is busy, such as a requested battle. Features add theirs in `plug`. */
  static readonly busy: (() => boolean)[] = [];

  private ignoresBusyViews = false;

  override onRegister(): void {
    // No data to store: `PlayerBc` has already updated the level.
    handleBroadcast(CmdCode.LevelUpBc, this);
    handleBroadcast(CmdCode.PlayerPrankBc, this, ({ prank }) => {
      if (prank?.targetId === GlobalData.player.playerId) GlobalData.player.prank = prank;
    });
    // Listen on the socket, because the facade notifies later: the server offers the new day's pay right after this.
    SocketMgr.it.on(CmdCode.HourRefreshBc, this, ({ hour }) => {
      if (hour === 0) GlobalData.player.dailyReward = false;
    });
  }

  override clear(): void {
    this.lastGrade = 0;
  }

  sendIdentityUp() {
    // Read the old grade first: `PlayerBc` changes it before the response arrives.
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

  /** `type`: 2 = pranks, 1 = flowers. */
  sendPrankQuery = (type: number) => request(CmdCode.PrankQuery, { type });

  /** Shows waiting dialogs between two battles or levels, even if one of `BUSY_VIEWS` is still open. */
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
