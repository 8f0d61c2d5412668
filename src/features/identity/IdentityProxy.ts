import { GlobalData } from '#data/player/GlobalData';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { ViewMgr } from '#framework/view/ViewMgr';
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

  static get re(): IdentityProxy {
    return proxyOf(this);
  }

  /** The grade before the latest promotion. */
  lastGrade = 0;
  /** Further reasons to wait, such as a battle that is being asked for. */
  readonly busy: (() => boolean)[] = [];

  override onRegister(): void {
    // The level itself comes with the player's record.
    hear(CmdCode.LevelUpBc, this);
    AppFacade.it.listen(this, {
      [CmdCode.HourRefreshBc]: (hour) => {
        if (hour === 0) GlobalData.player.dailyReward = false;
      },
    });
  }

  sendIdentityUp = () =>
    request(CmdCode.IdentityUp, null, ({ newIdentityRefId }) => {
      this.lastGrade = GlobalData.player.identityRefId;
      GlobalData.player.identityRefId = newIdentityRefId;
      GlobalData.player.dailyReward = true;
    });

  sendIdentityDailyReward = () =>
    request(CmdCode.IdentityDailyReward, null, () => {
      GlobalData.player.dailyReward = false;
    });

  sendrModifyDeclaration = (newDeclaration: string) => request(CmdCode.PlayerModifyDeclaration, { newDeclaration });

  /** 2 what others did to her, 1 what her soulmates did. */
  sendPrankQuery = (type: number) => request(CmdCode.PrankQuery, { type });

  checkWaitingShow(): boolean {
    return BUSY_VIEWS.some((name) => ViewMgr.it.getMediator(name)) || this.busy.some((isBusy) => isBusy());
  }
}
