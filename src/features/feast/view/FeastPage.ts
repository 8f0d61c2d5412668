import type { Node } from '#engine/Node';
import type { Listens } from '#framework/facade/Bodies';
import { BaseActivityMediator } from '#kit/activity/BaseActivityMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import { CmdEnumActivityType } from '#protocol/net';
import { activityNews, activityView } from '../../activity/view/activityView';

/** A dialog of the feast: it is drawn anew after whatever changed, and closes with the feast. */
export abstract class FeastPage<U extends Node & { readonly timeLine?: TimeLine }> extends BaseActivityMediator<U> {
  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.reception;
  }

  protected override listens(): Listens {
    return activityNews(this.updateUI);
  }

  protected override onInitUI(): void {
    if (activityView(this, CmdEnumActivityType.reception)) this.begin();
  }

  /** Once, when it opens. */
  protected begin(): void {}
}
