import type { Node } from '#engine/Node';
import { RecordPage } from '#features/activities/activity/view/RecordPage';
import type { PointEventProxy } from '../PointEventProxy';

/** A dialog that two events share. */
export abstract class PointEventDialog<U extends Node = Node> extends RecordPage<U> {
  protected abstract readonly event: PointEventProxy;

  protected get records() {
    return this.event.records;
  }
}
