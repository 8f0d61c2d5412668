import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { BaseActivityMediator } from '#kit/activity/BaseActivityMediator';
import { CmdEnumActivityType } from '#protocol/net';
import { DyRechargeActivityCommonViewUI } from '#ui/rechargeActivity/DyRechargeActivityCommonView';
import { RECHARGE_ACTIVITY_MESSAGES } from '../badges';
import { DyRechargeActivityProxy } from '../DyRechargeActivityProxy';
import type { DyRechargeActivityVO } from '../DyRechargeActivityVO';

const { DailyRecharge, AccRecharge, SignInRecharge } = CmdEnumActivityType;
const PICTURES = {
  [DailyRecharge]: 'ui/dynamicActivity/charge/daily.png',
  [AccRecharge]: 'ui/dynamicActivity/charge/total.png',
  [SignInRecharge]: 'ui/dynamicActivity/charge/days.png',
} as const;

/** Page of an activity that rewards payments: its duration, the player's progress, and the goals. */
export class DyRechargeActivityCommonView extends view(
  DyRechargeActivityCommonViewUI,
  0,
  BaseActivityMediator,
)<string> {
  protected override getActivityId(): string {
    return this.args;
  }

  protected override getActivityType(): CmdEnumActivityType {
    return this.record?.activityType ?? DailyRecharge;
  }

  private get record(): DyRechargeActivityVO | undefined {
    return DyRechargeActivityProxy.re.getDyRechargeActivityVO(this.args);
  }

  protected override listens(): EventHandlers {
    return onAny(RECHARGE_ACTIVITY_MESSAGES, this.updateUI);
  }

  protected override updateUI(): void {
    const { ui, record } = this;
    if (!record) return;
    const { p643, x6, p72, p75, p71 } = Language;
    const isByDays = record.activityType === SignInRecharge;
    ui.imgDesc.skin = PICTURES[record.activityType];
    ui.lbName.text = record.activity.activityName;
    ui.lbTime.text = record.getTimeStr();
    ui.lb1.text = { [DailyRecharge]: p643, [AccRecharge]: p75, [SignInRecharge]: p72 }[record.activityType];
    ui.lb2.text = `${record.getRechargeStr()}${isByDays ? p71 : x6}`;
    ui.timeLine.until(record.activity.endTime);
    ui.listRecharge.array = record.getListData();
  }
}
