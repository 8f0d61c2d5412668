import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { InvestmentProxy } from './InvestmentProxy';
import { InvestmentRefMgr } from './InvestmentRefs';
import { rewardForQuality } from './InvestmentRules';

interface Condition {
  readonly type: string;
  readonly target: number;
  /** Id of a trade, or 0 for all trades. */
  readonly condition?: number;
}

/**
 * Types of unlock conditions that count the projects listed on the market. Design tables use different names for the
 * same condition.
 */
const LISTING: readonly string[] = ['listing', 'listingInvestment', 'listingTargetInvestment'];

interface Goal {
  readonly name: string;
  readonly totalNum: number;
  readonly currNum: number;
}

export const InvestmentUtils = {
  /** Guaranteed rewards for a project of quality `order`. Leaves out the random rewards in `text`. */
  getItemReward: (text: string | undefined, order: number): ItemVO[] =>
    ItemUtils.design2itemList(rewardForQuality(text ?? '', order)).filter(({ rewardGroup }) => !rewardGroup),

  /** Describes the unlock condition of a trade, and counts the player's progress. */
  investmentTask({ type, target: totalNum, condition }: Condition): Goal {
    if (!LISTING.includes(type)) return { name: '', totalNum, currNum: 0 };
    if (!condition) {
      const currNum = InvestmentUtils.getTotalInvestmentHistoryInfoVONum();
      return { name: StringUtil.format(Language.p126, totalNum), totalNum, currNum };
    }
    const trade = InvestmentRefMgr.it.getInvestmentRefById(condition)?.name ?? '';
    const currNum = InvestmentProxy.re.getInvestmentHistoryInfoVO(condition)?.count ?? 0;
    return { name: StringUtil.format(Language.p127, trade, totalNum), totalNum, currNum };
  },

  /** Number of projects that the player has listed on the market, in all trades together. */
  getTotalInvestmentHistoryInfoVONum: (): number =>
    InvestmentProxy.re.verInvestmentHistoryInfoVOs.reduce((sum, { count }) => sum + count, 0),
};
