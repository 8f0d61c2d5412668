import type { Node } from '#engine/Node';
import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import type { EventHandlers } from '#framework/facade/EventMap';
import { BaseActivityMediator } from '#kit/activity/BaseActivityMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import { CmdEnumActivityType } from '#protocol/net';

/** Base class for dialogs of the feast. Redraws on each change and closes with the activity. */
export abstract class FeastPage<U extends Node & { readonly timeLine?: TimeLine }> extends BaseActivityMediator<U> {
  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.reception;
  }

  protected override listens(): EventHandlers {
    return onActivityChange(this.updateUI);
  }

  protected override onInitUI(): void {
    if (bindActivity(this, CmdEnumActivityType.reception)) this.begin();
  }

  /** Called once, when the dialog opens. */
  protected begin(): void {}
}
