import { ItemProxy } from '#data/item/ItemProxy';
import { Badges } from '#data/redpoint/badges';
import type { RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdRedPointType } from '#protocol/net';
import { StallProxy } from './StallProxy';

const { STALL_STRENGTH } = eCURRENCY_INITIAL_TYPE;
/** Numbers of the buttons and tabs that lead to the attack history. Each of them has its own badge. */
const HISTORY_BUTTONS = [1, 2, 3, 4] as const;

/** Whether the player can attack a stall now: at least one attack is left, and a team is free. */
const canSendTeam = (): boolean => ItemProxy.re.getCount(STALL_STRENGTH) > 0 && StallProxy.re.hasIdleTeam;

/** Whether the player's stalls were attacked since the player last opened the attack history. */
let hasUnreadAttack = false;

class StallBadges extends Badges {
  override init(): void {
    super.init();
    hasUnreadAttack = false;
    if (OpenMgr.checkOpenId(eOpenRefId.stall)) void StallProxy.re.askForTeams();
  }

  override collect(): RPCtrlCollectVO {
    const news = ({ show }: { readonly show: boolean }): void => {
      hasUnreadAttack = show;
      this.check();
    };
    return { ...super.collect(), server: { [CmdRedPointType.Stall]: news } };
  }
}

export const RPStallCtrl = new StallBadges({
  fnId: eOpenRefId.stall,
  on: [
    CmdCode.StallBattleInfo,
    CmdCode.StallDelayBuy,
    CmdCode.StallReward,
    CmdCode.StallBattle,
    CmdCode.PlayerBc,
    CmdCode.LevelUpBc,
  ],
  items: [STALL_STRENGTH],
  lights: {
    main: canSendTeam,
    history: () => Object.fromEntries(HISTORY_BUTTONS.map((place) => [place, hasUnreadAttack])),
  },
});

export const RPStallPath = {
  basePath: (): string => RPStallCtrl.path(),
  historyPath: (place: (typeof HISTORY_BUTTONS)[number] = 1): string => RPStallCtrl.path('history', place),
};
