import type { Node } from '#engine/Node';
import type { EventHandlers } from '#framework/facade/EventMap';
import { BaseActivityMediator } from '#kit/activity/BaseActivityMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import type { CmdEnumActivityType } from '#protocol/net';
import type { ActivityRecords } from '../ActivityRecords';
import { bindActivity, onActivityChange } from './bindActivity';

/**
 * View of a single activity: redraws on every change, and closes when the activity is removed. Shows the first activity
 * of its type, unless a subclass overrides `getActivityId`.
 */
export abstract class ActivityRecordPage<
  U extends Node & { readonly timeLine?: TimeLine },
> extends BaseActivityMediator<U> {
  protected abstract readonly records: ActivityRecords<any>;
  private isBound = false;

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
    this.isBound = true;
    this.begin(record);
    this.records.ask(id);
  }

  /** Draws nothing if the activity was already closed when the view opened, or if its data hasn't arrived yet. */
  protected override updateUI(): void {
    const record = this.isBound && this.records.get(this.id);
    if (record?.isKnown) this.show(record);
  }

  private get id(): string | undefined {
    return this.getActivityId() || undefined;
  }

  /** Called once, when the view opens. */
  protected begin(_record: any): void {}

  protected abstract show(record: any): void;
}
