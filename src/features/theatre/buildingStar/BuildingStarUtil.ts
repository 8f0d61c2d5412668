import { ItemUtils } from '#data/item/ItemUtils';
import type { Node } from '#engine/Node';
import { auditionPeriod, dramaPeriod, isInPeriod } from '#features/theatre/buildingNewStar/NewStarRules';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { weekStart } from '#framework/time/week';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { confirmCost } from '#kit/view/ask';
import { pushView } from '#kit/view/tap';
import { SeasonState } from './BuildingStarMainVO';
import { BuildingStarProxy } from './BuildingStarProxy';
import { BuildingStarLevelRefMgr, BuildingStarPlayRewardRefMgr, BuildingStarVitPriceRefMgr } from './BuildingStarRefs';
import { payRangeLabel, StarCurrency, ZI_MING } from './BuildingStarRules';

/** Helpers for views and badges of the theatre: stamina offer, pay of roles, popularity, new star activity. */
export const BuildingStarUtil = {
  /** Asks whether the player wants to buy stamina for diamonds. Hides the badge of this offer for today. */
  async buyTiLiDialog(): Promise<void> {
    const { re } = BuildingStarProxy;
    const season = re.buildingStarMainVO;
    const isTooEarly = season.openGlobalState() === SeasonState.notOpen;
    if (isTooEarly || !season.isPlaying) {
      const reason = isTooEarly ? Language.t6 : season.isRewardTime();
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

  /** Whether the amount of this item in a role's pay depends on the role's difficulty and the player's stars. */
  isDifficultyItem: (item: number): boolean => item === ZI_MING || item === StarCurrency,

  /** Lowest and highest pay of a role in the play with the id `play`, e.g. "40~60". */
  getRewardsDesc(difficulty: number, play: number): string {
    const row = BuildingStarPlayRewardRefMgr.it.getBuildingStarPlayRewardRef(play, difficulty);
    const pay = ItemUtils.design2itemList(row?.reward ?? '').find((item) => this.isDifficultyItem(item.itemRefId));
    return pay ? payRangeLabel(Number(pay.count)) : '';
  },

  /** Whether the player can claim the reward of a popularity level. */
  isRewardCoffee(): boolean {
    const { levelRewardRefIds, popularityLevel } = BuildingStarProxy.re.buildingStarMainVO;
    return BuildingStarLevelRefMgr.it
      .getBuildingStarLevelRefs()
      .some(({ refId }) => refId <= popularityLevel && !levelRewardRefIds.includes(refId));
  },

  /** Whether the play of this week's new star activity is open. `isPlayPKTime`: whether its auditions are open. */
  isPlayTime: (): boolean => isInPeriod(dramaPeriod(weekStart()), TimerUtils.serverTime),
  isPlayPKTime: (): boolean => isInPeriod(auditionPeriod(weekStart()), TimerUtils.serverTime),

  /** Opens the popularity view ("coffee table" in code), or shows a tip if the theatre is locked. */
  openCoffeeTable(from: Node): void {
    if (OpenMgr.checkTipsOpen(eOpenRefId.BuildingStar)) pushView(from, 'BuildingNewStarCoffeeTableMainView');
  },
};
