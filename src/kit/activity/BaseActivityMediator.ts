import type { Node } from '#engine/Node';
import { BaseMediator } from '#framework/view/BaseMediator';
import { type Layout, type ViewBase, view } from '#framework/view/view';
import type { CmdEnumActivityType } from '#protocol/net';
import { reportOf } from './report';

/** A view of an activity: its reports name the activity, and opening it once more is reported too. */
export abstract class BaseActivityMediator<U extends Node = Node, A = any> extends BaseMediator<U, A> {
  protected abstract getActivityType(): CmdEnumActivityType;
  /** Where several of a kind run, the one on show. */
  protected getActivityId(): string {
    return '';
  }

  protected override logEvent(isOpen: boolean): void {
    super.logEvent(isOpen, reportOf(this.getActivityId(), this.getActivityType()));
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

/** What such a view extends: `activityPage(TalentTaskViewUI, CmdEnumActivityType.TalentTaskActivity)`. */
export function activityPage<U extends Node>(
  layout: Layout<U>,
  type: CmdEnumActivityType,
  fnId = 0,
): Pick<ViewBase<U>, keyof ViewBase<U>> & { new <A = undefined>(name: string): ActivityPage<U, A> } {
  return Object.assign(view(layout, fnId, ActivityPage), { activityType: type }) as never;
}
