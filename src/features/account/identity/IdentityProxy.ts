import { GlobalData } from '#data/player/GlobalData';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { lookForCalm } from '#framework/view/whenIdle';
import { CmdCode } from '#protocol/codes';

/** Screens that a promotion must not interrupt. */
const BUSY_VIEWS = [
  'FightView',
  'FightLoadingView',
  'DressMainView',
  'BargainBattleView',
  'MainlineMapView',
  'MainlineChapterView',
];

/** The player's grade and level, her signature, and what others did to her. */
export class IdentityProxy extends BaseProxy {
  static override readonly NAME: string = 'IdentityProxy';
  declare static readonly re: IdentityProxy;

  /** The grade before the latest promotion. */
  lastGrade = 0;
  /** Further reasons to wait, such as a battle that is being asked for: features add them when they are plugged in. */
  static readonly busy: (() => boolean)[] = [];

  private isLookingUp = false;

  override onRegister(): void {
    // The level itself comes with the player's record.
    handleBroadcast(CmdCode.LevelUpBc, this);
    handleBroadcast(CmdCode.PlayerPrankBc, this, ({ prank }) => {
      if (prank?.targetId === GlobalData.player.playerId) GlobalData.player.prank = prank;
    });
    // At once: a new day's pay comes right behind.
    SocketMgr.it.on(CmdCode.HourRefreshBc, this, ({ hour }) => {
      if (hour === 0) GlobalData.player.dailyReward = false;
    });
  }

  override clear(): void {
    this.lastGrade = 0;
  }

  sendIdentityUp() {
    // Her record may change before the answer comes.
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

  /** 2 what others did to her, 1 what her soulmates did. */
  sendPrankQuery = (type: number) => request(CmdCode.PrankQuery, { type });

  /** Between two battles or levels she has a moment: what waited is shown now. */
  lookUp(): void {
    this.isLookingUp = true;
    lookForCalm();
    this.isLookingUp = false;
  }

  checkWaitingShow(): boolean {
    if (this.isLookingUp) return false;
    return BUSY_VIEWS.some((name) => ViewMgr.it.getMediator(name)) || IdentityProxy.busy.some((isBusy) => isBusy());
  }
}
