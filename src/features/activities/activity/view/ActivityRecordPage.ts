import type { Node } from '#engine/Node';
import type { EventHandlers } from '#framework/facade/EventMap';
import { BaseActivityMediator } from '#kit/activity/BaseActivityMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import type { CmdEnumActivityType } from '#protocol/net';
import type { ActivityRecords } from '../ActivityRecords';
import { bindActivity, onActivityChange } from './bindActivity';

/**
 * A view that shows the record of an activity anew after whatever changed, and closes with it: the first of its kind,
 * or the one that `getActivityId` names. Its `records` are those of the proxy, and `show` draws one.
 */
export abstract class ActivityRecordPage<
  U extends Node & { readonly timeLine?: TimeLine },
> extends BaseActivityMediator<U> {
  protected abstract readonly records: ActivityRecords<any>;
  private hasBegun = false;

  protected override getActivityType(): CmdEnumActivityType {
    return this.records.type;
  }

  protected override listens(): EventHandlers {
    return onActivityChange(this.updateUI);
  }

  protected override onInitUI(): void {
    const { id } = this;
    const record = bindActivity(this, id ?? this.records.type) && this.records.get(id);
    if (!record) return;
    this.hasBegun = true;
    this.begin(record);
    this.records.ask(id);
  }

  /** The record outlives its activity by a moment: who comes just then is told so, and sees nothing of it. */
  protected override updateUI(): void {
    const record = this.hasBegun && this.records.get(this.id);
    if (record?.isKnown) this.show(record);
  }

  private get id(): string | undefined {
    return this.getActivityId() || undefined;
  }

  /** Once, when it opens. */
  protected begin(_record: any): void {}

  protected abstract show(record: any): void;
}
