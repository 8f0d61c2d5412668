import { TabHostMediator, type TabHostUI } from '#framework/view/TabHostMediator';
import type { CmdEnumActivityType } from '#protocol/net';
import { reportOf } from './report';

/** A tabbed view of an activity: its reports name that. */
export abstract class BaseActivityTabMediator<U extends TabHostUI = TabHostUI> extends TabHostMediator<U> {
  protected abstract getActivityType(): CmdEnumActivityType;
  protected getActivityId(): string {
    return '';
  }

  protected override logEvent(isOpen: boolean): void {
    super.logEvent(isOpen, reportOf(this.getActivityId(), this.getActivityType()));
  }
}
