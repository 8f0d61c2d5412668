import type { Node } from '#engine/Node';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import type { PointEventProxy } from '../PointEventProxy';

/** Base class for the dialogs of the outfit events with points. */
export abstract class PointEventDialog<U extends Node = Node> extends ActivityRecordPage<U> {
  protected abstract readonly event: PointEventProxy;

  protected get records() {
    return this.event.records;
  }
}
