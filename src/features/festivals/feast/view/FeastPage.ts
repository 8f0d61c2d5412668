import type { Node } from '#engine/Node';
import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import type { EventHandlers } from '#framework/facade/EventMap';
import { BaseActivityMediator } from '#kit/activity/BaseActivityMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import { CmdEnumActivityType } from '#protocol/net';

/** A dialog of the feast: it is drawn anew after whatever changed, and closes with the feast. */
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

  /** Once, when it opens. */
  protected begin(): void {}
}
