import type { Node } from '#engine/Node';
import { onActivityChange } from '#features/activities/activity/view/bindActivity';
import type { EventHandlers } from '#framework/facade/EventMap';
import { BaseActivitySubMediator } from '#kit/activity/BaseActivitySubMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import { CmdEnumActivityType } from '#protocol/net';
import { ActivityRankProxy } from '../ActivityRankProxy';
import type { ForwardRankConfig } from '../ActivityRankRules';
import type { ForwardRankVO } from '../ForwardRankVO';

/** Base class for tabs of the spending contest. Redraws a tab when the contest, player or items change. */
export abstract class SpendingContestTab<
  U extends Node & { readonly timeLine: TimeLine },
> extends BaseActivitySubMediator<U> {
  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.ForwardRank;
  }

  protected override listens(): EventHandlers {
    return onActivityChange(this.updateUI);
  }

  protected override updateUI(): void {
    const record = ActivityRankProxy.re.records.get();
    if (!record?.isKnown || !record.config) return;
    this.ui.timeLine.until(record.activity.endTime);
    this.show(record, record.config);
  }

  protected abstract show(record: ForwardRankVO, config: ForwardRankConfig): void;
}
