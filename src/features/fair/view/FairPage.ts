import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { CyclicityType } from '#framework/enums/activities';
import { type Listens, on } from '#framework/facade/Bodies';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseActivitySubMediator } from '#kit/activity/BaseActivitySubMediator';
import { daysOf } from '#kit/activity/daysOf';
import type { TimeLine } from '#kit/cell/TimeLine';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';
import { cyclicityActivityTypeRef } from '../tables';

type PageUI = Node & { readonly imgBanner: Image; readonly timeLine: TimeLine; readonly lbTime?: Label };

/** A page of the fair. It shows whatever changes, also with a new day, and counts down to the end of play, then to that of the rewards. */
export abstract class FairPage<U extends PageUI> extends BaseActivitySubMediator<U> {
  protected abstract readonly kind: CyclicityType;

  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.CyclicityActivity;
  }

  protected override listens(): Listens {
    return on([NotifyName.CYCLICITY_CHANGE, CmdCode.HourRefreshBc], this.updateUI);
  }

  override byTabChanged(): void {
    this.updateUI();
  }

  protected override updateUI(): void {
    const { activity, isOver } = CyclicityActivityProxy.re;
    if (!activity) return;
    const { imgBanner, lbTime, timeLine } = this.ui;
    const bg = CyclicityActivityProxy.re.getRef(cyclicityActivityTypeRef)[this.kind - 1]?.bg;
    if (bg) imgBanner.skin = PathUtil.getPageBg(bg);
    if (lbTime) lbTime.text = daysOf(activity.startTime, activity.endTime);
    timeLine.lbWhat.text = isOver ? Language.t7 : Language.y41;
    timeLine.until(isOver ? activity.awardEndTime : activity.endTime, () => isOver || this.updateUI());
    this.show();
  }

  protected abstract show(): void;
}
