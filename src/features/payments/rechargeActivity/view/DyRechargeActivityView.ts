import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { CommonStackView } from '#kit/tab/CommonStackView';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdEnumActivityType } from '#protocol/net';
import { DyRechargeActivityViewUI } from '#ui/rechargeActivity/DyRechargeActivityView';
import { dyRechargeActivityCtrl } from '../badges';
import { DyRechargeActivityProxy } from '../DyRechargeActivityProxy';
import { DyRechargeActivityCommonView } from './DyRechargeActivityCommonView';

/** Page names for analytics, by activity type. */
const PAGE_NAMES = {
  [CmdEnumActivityType.DailyRecharge]: 'DyRechargeActivityDailyView',
  [CmdEnumActivityType.AccRecharge]: 'DyRechargeActivityAccRechargeView',
  [CmdEnumActivityType.SignInRecharge]: 'DyRechargeActivitySignInView',
} as const;

/** All running activities that reward payments, with a tab for each. */
export class DyRechargeActivityView extends view(
  DyRechargeActivityViewUI,
  eOpenRefId.dyRechargeActivity,
  BaseTabMediator,
) {
  override byTabChanged(): void {
    const { boxContent, listItem } = this.ui;
    boxContent.destroyChildren();
    const pages = boxContent.addChild(new CommonStackView());
    const running = DyRechargeActivityProxy.re.getActivitySorted();
    for (const record of running)
      pages.addViewClsAndData(DyRechargeActivityCommonView, PAGE_NAMES[record.activityType], record.activityId);
    bindTabs(listItem, running, {
      label: ({ activity }) => activity.activityName,
      badge: ({ activityId }) => dyRechargeActivityCtrl.path(activityId),
      select: (_, index) => pages.changeTab(index),
    });
    for (const [index, item] of listItem.items.entries()) {
      const { activityId, activityType } = running[index]!;
      item.name = `tab${PAGE_NAMES[activityType]}`;
      item.$varName = `ChargeActivityItem__${activityId}`;
    }
  }
}
