import type { Node } from '#engine/Node';
import type { Listens } from '#framework/facade/Bodies';
import { BaseActivityMediator } from '#kit/activity/BaseActivityMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import type { CmdEnumActivityType } from '#protocol/net';
import type { ActivityRecords } from '../ActivityRecords';
import { activityNews, activityView } from './activityView';

/**
 * A view that shows the record of an activity, the first of its kind, anew after whatever changed. It closes with it.
 * Its `records` are those of the proxy, and `show` draws one.
 */
export abstract class RecordPage<U extends Node & { readonly timeLine?: TimeLine }> extends BaseActivityMediator<U> {
  protected abstract readonly records: ActivityRecords<any>;

  protected override getActivityType(): CmdEnumActivityType {
    return this.records.type;
  }

  protected override listens(): Listens {
    return activityNews(this.updateUI);
  }

  protected override onInitUI(): void {
    const record = activityView(this, this.records.type) && this.records.get();
    if (!record) return;
    this.begin(record);
    this.records.ask();
  }

  protected override updateUI(): void {
    const record = this.records.get();
    if (record?.isKnown) this.show(record);
  }

  /** Once, when it opens. */
  protected begin(_record: any): void {}

  protected abstract show(record: any): void;
}
