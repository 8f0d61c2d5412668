import { ItemUtils } from '#data/item/ItemUtils';
import { rows } from '#data/ref/rows';
import type { Node } from '#engine/Node';
import { auditionWindow, dramaWindow, isInWindow } from '#features/theatre/buildingNewStar/NewStarRules';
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
import { payRangeLabel, StarCurrency, ZI_MING } from './BuildingStarRules';
import { buildingStarPlayRewardRef } from './tables';

/** Helpers shared by the views of the theatre. */
export const BuildingStarUtil = {
  /** Offers stamina for diamonds. Opening the offer hides its badge for today. */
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

  /** Whether a play pays more of this item if the player earned more stars. */
  isDifficultyItem: (item: number): boolean => item === ZI_MING || item === StarCurrency,

  /** Lowest and highest pay of a role, e.g. "40~60". Only depends on the difficulty, since all plays pay alike. */
  getRewardsDesc(difficulty: number): string {
    const row = rows(buildingStarPlayRewardRef).find((role) => role.difficulty === difficulty);
    const pay = ItemUtils.design2itemList(row?.reward ?? '').find((item) => this.isDifficultyItem(item.itemRefId));
    return pay ? payRangeLabel(Number(pay.count)) : '';
  },

  /** Whether the reward of a reached popularity level is unclaimed. */
  isRewardCoffee(): boolean {
    const { levelRewardRefIds, popularityLevel } = BuildingStarProxy.re.buildingStarMainVO;
    return BuildingStarLevelRefMgr.it
      .getBuildingStarLevelRefs()
      .some(({ refId }) => refId <= popularityLevel && !levelRewardRefIds.includes(refId));
  },

  /** Whether the play of the weekly new star activity is open. `isPlayPKTime` is the same for its auditions. */
  isPlayTime: (): boolean => isInWindow(dramaWindow(weekStart()), TimerUtils.serverTime),
  isPlayPKTime: (): boolean => isInWindow(auditionWindow(weekStart()), TimerUtils.serverTime),

  /** Opens the view with popularity levels and their rewards, if the theatre is unlocked. */
  openCoffeeTable(from: Node): void {
    if (OpenMgr.checkTipsOpen(eOpenRefId.BuildingStar)) pushView(from, 'BuildingNewStarCoffeeTableMainView');
  },
};
