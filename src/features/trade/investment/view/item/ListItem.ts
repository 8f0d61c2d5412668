import { ItemUtils } from '#data/item/ItemUtils';
import { JudgeColor } from '#framework/enums/colours';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { submit } from '#kit/view/tap';
import { ListItemUI } from '#ui/investment/item/ListItem';
import type { InvestmentBaseInfoVO } from '../../InvestmentInfoVO';
import { InvestmentProxy } from '../../InvestmentProxy';
import { missingMeansHints, projectCapacity } from '../../means';
import { quickMode } from '../../quickMode';
import { showProjectInfo } from '../face';

/** Row in the `SubList` tab for a project that the player can accept. */
export class ListItem extends ListItemUI {
  setData(project: InvestmentBaseInfoVO): void {
    const { btn, boxCost, imgCost, lblCost } = this;
    const cost = project.wholeCost;
    showProjectInfo(this, project);
    this.uiReward.update(project.onceReward);
    this.uiReward1.update(project.rewards);
    btn.label = quickMode.get() ? Language.w79 : Language.w78;
    boxCost.visible = quickMode.get();
    imgCost.skin = cost.getItemIcon();
    lblCost.text = MathUtil.brief(cost.count);
    lblCost.color = JudgeColor(cost.getBagCount() >= cost.count);
    btn.clickHandler = () => this.take(project);
  }

  private take(project: InvestmentBaseInfoVO): void {
    const { re } = InvestmentProxy;
    const cost = project.wholeCost;
    if (re.waiting.length >= projectCapacity()) missingMeansHints.capacity();
    else if (ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.INJECTION_NUM) <= 0) missingMeansHints.counts();
    else if (!quickMode.get()) void submit(this.btn, () => re.sendInvestmentBegin(project.uniqueId));
    else if (cost.getBagCount() < cost.count) ItemUtils.showItemGetWay(cost.itemRefId);
    else void submit(this.btn, () => re.sendInvestmentQuickInjection(project.uniqueId));
  }
}
