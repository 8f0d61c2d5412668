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
/** Buttons that open the history. Each has a badge of its own. */
const HISTORIES = [1, 2, 3, 4] as const;

/** The player has an attack left, and a team that holds no stall. */
const canSend = (): boolean => ItemProxy.re.getCount(STALL_STRENGTH) > 0 && StallProxy.re.hasIdleTeam;

/** The player was attacked, and hasn't opened the history since. */
let isNews = false;

class StallBadges extends Badges {
  override init(): void {
    super.init();
    isNews = false;
    if (OpenMgr.checkOpenId(eOpenRefId.stall)) void StallProxy.re.askForTeams();
  }

  override collect(): RPCtrlCollectVO {
    const news = ({ show }: { readonly show: boolean }): void => {
      isNews = show;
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
    main: canSend,
    history: () => Object.fromEntries(HISTORIES.map((place) => [place, isNews])),
  },
});

export const RPStallPath = {
  basePath: (): string => RPStallCtrl.path(),
  historyPath: (place: (typeof HISTORIES)[number] = 1): string => RPStallCtrl.path('history', place),
};
