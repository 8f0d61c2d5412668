import type { Node } from '#engine/Node';
import { BaseMediator } from '#framework/view/BaseMediator';
import { type Layout, type ViewBase, view } from '#framework/view/view';
import type { CmdEnumActivityType } from '#protocol/net';
import { activityLogFields } from './report';

/** Base class for views of activities (events of limited time). Adds the activity's id to the analytics. */
export abstract class BaseActivityMediator<U extends Node = Node, A = any> extends BaseMediator<U, A> {
  protected abstract getActivityType(): CmdEnumActivityType;
  /**
   * Id of the displayed activity, for the analytics. If empty, the first running activity of this type is logged.
   * Override it if several activities of the type can run at once.
   */
  protected getActivityId(): string {
    return '';
  }

  protected override logEvent(isOpen: boolean): void {
    super.logEvent(isOpen, activityLogFields(this.getActivityId(), this.getActivityType()));
  }

  override onReopen(): void {
    super.onReopen();
    this.logEvent(true);
  }
}

abstract class ActivityPage<U extends Node, A> extends BaseActivityMediator<U, A> {
  static readonly activityType: CmdEnumActivityType;

  protected override getActivityType(): CmdEnumActivityType {
    return (this.constructor as typeof ActivityPage).activityType;
  }
}

/** Creates the base class for an activity's view from the view's layout and the activity's type. */
export function activityPage<U extends Node>(
  layout: Layout<U>,
  type: CmdEnumActivityType,
  fnId = 0,
): Pick<ViewBase<U>, keyof ViewBase<U>> & { new <A = undefined>(name: string): ActivityPage<U, A> } {
  return Object.assign(view(layout, fnId, ActivityPage), { activityType: type }) as never;
}
