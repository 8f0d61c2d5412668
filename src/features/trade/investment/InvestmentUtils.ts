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

/** Types of unlock conditions that all count listed projects. Design tables use different names for them. */
const LISTING: readonly string[] = ['listing', 'listingInvestment', 'listingTargetInvestment'];

interface Goal {
  readonly name: string;
  readonly totalNum: number;
  readonly currNum: number;
}

export const InvestmentUtils = {
  /**
   * Items in the part of a reward text that belongs to a project quality. Random rewards are left out: they aren't
   * guaranteed.
   */
  getItemReward: (text: string | undefined, order: number): ItemVO[] =>
    ItemUtils.design2itemList(rewardForQuality(text ?? '', order)).filter(({ rewardGroup }) => !rewardGroup),

  /** Unlock condition of a trade as a text, and the player's progress. */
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

  /** Total number of projects that the player has listed. */
  getTotalInvestmentHistoryInfoVONum: (): number =>
    InvestmentProxy.re.verInvestmentHistoryInfoVOs.reduce((sum, { count }) => sum + count, 0),
};
