import type { Node } from '#engine/Node';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import type { CmdEnumActivityType } from '#protocol/net';
import { reportOf } from './report';

/** A page of an activity in a tabbed view. Each time it is shown again is reported too. */
export abstract class BaseActivitySubMediator<U extends Node = Node, A = any> extends BaseTabMediator<U, A> {
  protected abstract getActivityType(): CmdEnumActivityType;
  protected getActivityId(): string {
    return '';
  }

  protected override logEvent(isOpen: boolean): void {
    super.logEvent(isOpen, reportOf(this.getActivityId(), this.getActivityType()));
  }

  override onReuse(index: number): void {
    super.onReuse(index);
    this.logEvent(true);
  }
}
