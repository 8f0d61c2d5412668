import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { PointerEvent } from '#engine/Stage';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { submit } from '#kit/view/tap';
import { StochasticRechargeMainUI } from '#ui/randomGift/StochasticRechargeMain';
import { type FirstPaymentGiftRecord, StochasticRechargeProxy } from '../StochasticRechargeProxy';

/** Shows today's gift, which players can claim after a payment. */
export class StochasticRechargeMain extends view(
  StochasticRechargeMainUI,
  eOpenRefId.StochasticRecharge,
  ActivityRecordPage,
) {
  protected readonly records = StochasticRechargeProxy.re.records;

  protected override begin({ activity }: FirstPaymentGiftRecord): void {
    const { btnAction, lblTime, lbTitle } = this.ui;
    lbTitle.text = activity.title;
    lblTime.text = formatDateRange(activity.startTime, activity.closeTime, '~');
    btnAction.clickHandler = (tap: PointerEvent) => this.claimOrRecharge(activity.activityId, tap);
    StochasticRechargeProxy.re.markSeen();
  }

  protected show(): void {
    const { btnAction, imgReceive, list } = this.ui;
    const { re } = StochasticRechargeProxy;
    const gift = re.getRef();
    const isReady = gift !== undefined && re.isCanReward(gift.refId);
    list.array = ItemUtils.design2itemList(gift?.reward);
    imgReceive.visible = gift !== undefined && re.isReceive(gift.refId);
    btnAction.visible = isReady || !re.isRecharge();
    btnAction.skin = `ui/kit/${isReady ? 'buttonGold' : 'buttonCoral'}.png`;
    btnAction.label = isReady ? Language.p200 : Language.p202;
    RPMgr.setIcon(isReady, btnAction);
  }

  private claimOrRecharge(activityId: string, tap: PointerEvent): void {
    const { re } = StochasticRechargeProxy;
    const gift = re.getRef();
    if (!re.isRecharge()) GetWayMgr.it.pushMediatorOfIdWithoutArgs(eGetWayType.RECHARGE_DIAMOND, tap);
    else if (gift) void submit(this.ui.btnAction, () => re.sendStochasticRechargeReward(activityId, gift.refId));
  }
}
