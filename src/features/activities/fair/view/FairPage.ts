import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { onActivityChange, showActivityTime } from '#features/activities/activity/view/bindActivity';
import type { CyclicityType } from '#framework/enums/activities';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseActivitySubMediator } from '#kit/activity/BaseActivitySubMediator';
import { formatDateRange } from '#kit/activity/formatDateRange';
import type { TimeLine } from '#kit/cell/TimeLine';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { CyclicityActivityProxy, type FairRecord } from '../CyclicityActivityProxy';

type PageUI = Node & { readonly imgBanner: Image; readonly timeLine: TimeLine; readonly lbTime?: Label };

/** Base class of the fair's pages. Redraws the page when the fair's data changes or a new day begins. */
export abstract class FairPage<U extends PageUI> extends BaseActivitySubMediator<U> {
  protected abstract readonly kind: CyclicityType;

  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.CyclicityActivity;
  }

  protected override listens(): EventHandlers {
    return { ...onActivityChange(this.updateUI), ...onAny([CmdCode.HourRefreshBc], this.updateUI) };
  }

  override byTabChanged(): void {
    this.updateUI();
  }

  protected override updateUI(): void {
    const { info } = CyclicityActivityProxy.re;
    if (!info) return;
    const { activity, pages } = info;
    const { imgBanner, lbTime, timeLine } = this.ui;
    const bg = pages[this.kind - 1]?.bg;
    if (bg) imgBanner.skin = PathUtil.getPageBg(bg);
    if (lbTime) lbTime.text = formatDateRange(activity.startTime, activity.endTime);
    timeLine.lbWhat.text = Language.y41;
    showActivityTime(timeLine, activity);
    this.show(info);
  }

  protected abstract show(fair: FairRecord): void;
}
