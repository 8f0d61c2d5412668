import type { Node } from '#engine/Node';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import type { CmdEnumActivityType } from '#protocol/net';
import { activityLogFields } from './report';

/** Base class of an activity's page in a tabbed view. Adds the activity's id to the analytics. */
export abstract class BaseActivitySubMediator<U extends Node = Node, A = any> extends BaseTabMediator<U, A> {
  protected abstract getActivityType(): CmdEnumActivityType;
  protected getActivityId(): string {
    return '';
  }

  protected override logEvent(isOpen: boolean): void {
    super.logEvent(isOpen, activityLogFields(this.getActivityId(), this.getActivityType()));
  }

  override onReuse(index: number): void {
    super.onReuse(index);
    this.logEvent(true);
  }
}
