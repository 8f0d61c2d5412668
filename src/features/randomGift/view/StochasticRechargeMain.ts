import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { PointerEvent } from '#engine/Stage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { daysOf } from '#kit/activity/daysOf';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { StochasticRechargeMainUI } from '#ui/dynamicActivity/stochasticRecharge/StochasticRechargeMain';
import { activityView } from '../../activity/view/activityView';
import { StochasticRechargeProxy } from '../StochasticRechargeProxy';

const { StochasticRechargeActivity } = CmdEnumActivityType;

/** Today's gift for whoever buys something today. */
export class StochasticRechargeMain extends activityPage(
  StochasticRechargeMainUI,
  StochasticRechargeActivity,
  eOpenRefId.StochasticRecharge,
) {
  private activityId = '';

  protected override listens(): Listens {
    const { StochasticRechargeInfo, StochasticRechargeReward, StochasticRechargeBc } = CmdCode;
    return on([StochasticRechargeInfo, StochasticRechargeReward, StochasticRechargeBc], this.updateUI);
  }

  protected override onInitUI(): void {
    const activity = activityView(this, StochasticRechargeActivity);
    if (!activity) return;
    const { btnAction, lblTime, lbTitle } = this.ui;
    this.activityId = activity.activityId;
    lbTitle.text = activity.title;
    lblTime.text = daysOf(activity.startTime, activity.closeTime, '~');
    btnAction.clickHandler = (tap: PointerEvent) => this.act(tap);
    StochasticRechargeProxy.re.markSeen();
  }

  protected override updateUI(): void {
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

  private act(tap: PointerEvent): void {
    const { re } = StochasticRechargeProxy;
    const gift = re.getRef();
    if (!re.isRecharge()) GetWayMgr.it.pushMediatorOfIdWithoutArgs(eGetWayType.RECHARGE_DIAMOND, tap);
    else if (gift) void ask(this.ui.btnAction, () => re.sendStochasticRechargeReward(this.activityId, gift.refId));
  }
}
