import { ITEM_QUALITY } from '#framework/enums/items';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { InvestmentListOverviewItemUI } from '#ui/investment/item/InvestmentListOverviewItem';
import type { InvestmentHistoryInfoVO } from '../../InvestmentInfoVO';
import { InvestmentOrderRefMgr } from '../../InvestmentRefs';
import { InvestmentUtils } from '../../InvestmentUtils';

/** List row for a trade, with its special reward, or with the progress towards unlocking the trade. */
export class InvestmentListOverviewItem extends InvestmentListOverviewItemUI {
  set dataSource(history: InvestmentHistoryInfoVO) {
    this.setData(history);
  }

  setData({ investmentRefId, unlocked, count, ref }: InvestmentHistoryInfoVO): void {
    const look = InvestmentOrderRefMgr.it.getInvestmentOrderRefById(investmentRefId, ITEM_QUALITY.ORANGE);
    this.imgItem.skin = look ? PathUtil.getInvestment(look.imgIcon) : '';
    this.imgItem.gray = !unlocked;
    this.labName.text = ref?.name ?? '';
    this.boxProject.visible = unlocked;
    this.boxProjectPro.visible = !unlocked;
    this.labCount.text = ref?.specialDesc ?? '';
    this.InvestmentNum.text = StringUtil.format(Language.investment.listedTimes, count);
    if (unlocked || !ref) return;
    const { name, currNum, totalNum } = InvestmentUtils.investmentTask(ref.unlockCondition);
    this.labUnlockCount.text = name;
    this.labFrontUnlock.text = currNum;
    this.labAfterUnlock.text = `/${totalNum}`;
    this.proUnlock.value = currNum / totalNum;
  }
}
