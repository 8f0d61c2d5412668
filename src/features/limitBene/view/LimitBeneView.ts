import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { type Listens, on } from '#framework/facade/Bodies';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { UIHelper } from '#kit/UIHelper';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { LimitBeneViewUI } from '#ui/limitBene/LimitBeneView';
import { activityView } from '../../activity/view/activityView';
import { LimitBeneProxy } from '../LimitBeneProxy';

const { LimitBenefits } = CmdEnumActivityType;

/** Packs by what they are for: free ones, and others that are worth more than they cost. */
export class LimitBeneView extends activityPage(LimitBeneViewUI, LimitBenefits, eOpenRefId.LimitBene) {
  private type = 0;

  protected override listens(): Listens {
    const { LimitBenefitsInfo, LimitBenefitsBuy, LimitBenefitsPurchaseBc, ProductInfo } = CmdCode;
    return on([LimitBenefitsInfo, LimitBenefitsBuy, LimitBenefitsPurchaseBc, ProductInfo], () => this.showPacks());
  }

  protected override onInitUI(): void {
    const activity = activityView(this, LimitBenefits);
    const { btnTips, listTag, titleName } = this.ui;
    const { re } = LimitBeneProxy;
    const benefits = re.getLimitBeneVO();
    if (!activity || !benefits) return;
    titleName.text = activity.activityName;
    btnTips.clickHandler = () => UIHelper.showSysDescView(eSystemType.null, benefits.desc);
    bindTabs(listTag, benefits.types, {
      label: ({ name }) => name,
      select: ({ refId }) => {
        this.type = refId;
        this.showPacks();
      },
    });
    void re.sendLimitBenefitsInfo(activity.activityId);
  }

  private showPacks(): void {
    const { listItem, listTag } = this.ui;
    const benefits = LimitBeneProxy.re.getLimitBeneVO();
    if (!benefits) return;
    listItem.array = benefits.packsOf(this.type);
    for (const [index, { refId }] of benefits.types.entries())
      RPMgr.setIcon(benefits.hasFree(refId), listTag.items[index]!);
  }
}
