import { TabHostMediator, type TabHostUI } from '#framework/view/TabHostMediator';
import type { CmdEnumActivityType } from '#protocol/net';
import { activityLogFields } from './report';

/** Base class of an activity's tabbed view. Adds the activity's id to the analytics. */
export abstract class BaseActivityTabMediator<U extends TabHostUI = TabHostUI> extends TabHostMediator<U> {
  protected abstract getActivityType(): CmdEnumActivityType;
  protected getActivityId(): string {
    return '';
  }

  protected override logEvent(isOpen: boolean): void {
    super.logEvent(isOpen, activityLogFields(this.getActivityId(), this.getActivityType()));
  }
}
