import { ItemUtils } from '#data/item/ItemUtils';
import { rows } from '#data/ref/rows';
import type { Node } from '#engine/Node';
import { auditionWindow, dramaWindow, isWithin } from '#features/theatre/buildingNewStar/NewStarRules';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { weekStart } from '#framework/time/week';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { confirmCost } from '#kit/view/ask';
import { pushView } from '#kit/view/tap';
import { BuildingStarProxy } from './BuildingStarProxy';
import { BuildingStarLevelRefMgr, BuildingStarVitPriceRefMgr } from './BuildingStarRefs';
import { payRange, StarCurrency, ZI_MING } from './BuildingStarRules';
import { buildingStarPlayRewardRef } from './tables';

/** What all screens of the theatre ask and do. */
export const BuildingStarUtil = {
  /** Offers stamina for diamonds. To have looked is enough to put that badge out for today. */
  async buyTiLiDialog(): Promise<void> {
    const { re } = BuildingStarProxy;
    const season = re.buildingStarMainVO;
    if (!season.isPlaying) {
      const reason = season.isRewardTime();
      if (reason) gameHooks.showTips(reason);
      return;
    }
    const { buyVitTimes } = season;
    if (!TimerUtils.isToday(re.updateTiliTime)) void re.setTiliRed(`${TimerUtils.serverTime}`);
    const { it } = BuildingStarVitPriceRefMgr;
    const row = it.getBuildingStarVitPriceRefById(buyVitTimes + 1) ?? it.getBuildingStarVitPriceRefById(buyVitTimes);
    const [gain] = ItemUtils.design2itemList(row?.reward ?? '');
    if (!row || !gain) return;
    const left = it.maxNum - buyVitTimes;
    const offer = StringUtil.format(Language.staminaOffer, gain.count, gain.itemName, left);
    if (!(await confirmCost(ItemUtils.design2itemList(row.price), offer))) return;
    if (left > 0) await re.sendBuildingStarBuyVitReq();
    else gameHooks.showTips(Language.p297);
  },

  /** What a play pays more of, the better it was played. */
  isDifficultyItem: (item: number): boolean => item === ZI_MING || item === StarCurrency,

  /** "40~60": what a role pays of those; all plays pay alike. */
  getRewardsDesc(difficulty: number): string {
    const row = rows(buildingStarPlayRewardRef).find((role) => role.difficulty === difficulty);
    const pay = ItemUtils.design2itemList(row?.reward ?? '').find((item) => this.isDifficultyItem(item.itemRefId));
    return pay ? payRange(Number(pay.count)) : '';
  },

  /** A level that she reached still owes her its reward. */
  isRewardCoffee(): boolean {
    const { levelRewardRefIds, popularityLevel } = BuildingStarProxy.re.buildingStarMainVO;
    return BuildingStarLevelRefMgr.it
      .getBuildingStarLevelRefs()
      .some(({ refId }) => refId <= popularityLevel && !levelRewardRefIds.includes(refId));
  },

  /** The new star's play is on, or its auditions are. */
  isPlayTime: (): boolean => isWithin(dramaWindow(weekStart()), TimerUtils.serverTime),
  isPlayPKTime: (): boolean => isWithin(auditionWindow(weekStart()), TimerUtils.serverTime),

  /** Where she sees what her popularity brings. Others' cards also lead there. */
  openCoffeeTable(from: Node): void {
    if (OpenMgr.checkTipsOpen(eOpenRefId.BuildingStar)) pushView(from, 'BuildingNewStarCoffeeTableMainView');
  },
};
