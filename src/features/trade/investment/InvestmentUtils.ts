import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { InvestmentProxy } from './InvestmentProxy';
import { InvestmentRefMgr } from './InvestmentRefs';
import { ofOrder } from './InvestmentRules';

interface Condition {
  readonly type: string;
  readonly target: number;
  /** A trade, or 0 for all. */
  readonly condition?: number;
}

/** What opens a trade in any of these is so many projects that were listed; `condition` says of which. */
const LISTING: readonly string[] = ['listing', 'listingInvestment', 'listingTargetInvestment'];

interface Goal {
  readonly name: string;
  readonly totalNum: number;
  readonly currNum: number;
}

export const InvestmentUtils = {
  /** Of a text with a part for each order. What is drawn by chance isn't promised. */
  getItemReward: (text: string | undefined, order: number): ItemVO[] =>
    ItemUtils.design2itemList(ofOrder(text ?? '', order)).filter(({ rewardGroup }) => !rewardGroup),

  /** What opens a trade, and how far she is. */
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

  /** Projects that she listed. */
  getTotalInvestmentHistoryInfoVONum: (): number =>
    InvestmentProxy.re.verInvestmentHistoryInfoVOs.reduce((sum, { count }) => sum + count, 0),
};
