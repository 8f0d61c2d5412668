import type { Node } from '#engine/Node';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import type { TimeLine } from '#kit/cell/TimeLine';
import { ObservatoryProxy } from '../ObservatoryProxy';
import type { ObservatoryVO } from '../ObservatoryVO';

/** Base class of observatory views. Their argument is the activity id, unless they override `getActivityId`. */
export abstract class ObservatoryPage<
  U extends Node & { readonly timeLine?: TimeLine } = Node,
> extends ActivityRecordPage<U> {
  protected readonly records = ObservatoryProxy.re.records;

  protected override getActivityId(): string {
    return this.args as string;
  }

  protected override begin(_record: ObservatoryVO): void {}
  protected abstract override show(record: ObservatoryVO): void;
}
