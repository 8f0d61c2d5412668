import { RPMgr } from '#data/redpoint/RPMgr';
import { Markup } from '#engine/text/markup';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { LimitBeneViewUI } from '#ui/limitBene/LimitBeneView';
import { LimitBeneProxy } from '../LimitBeneProxy';
import type { LimitBeneVO } from '../LimitBeneVO';

/** Sells packs with a purchase limit, with a tab for each type of pack. Some packs are free. */
export class LimitBeneView extends view(LimitBeneViewUI, eOpenRefId.LimitBene, ActivityRecordPage) {
  protected readonly records = LimitBeneProxy.re.records;
  private type = 0;

  protected override listens(): EventHandlers {
    return { ...super.listens(), ...onAny([CmdCode.ProductInfo], this.updateUI) };
  }

  protected override begin({ activity, config, types }: LimitBeneVO): void {
    const { btnTips, listTag } = this.ui;
    this.setTitle(activity.activityName);
    btnTips.clickHandler = () => UIHelper.showSysDescView(eSystemType.null, Markup.ours(config[0]?.desc ?? ''));
    bindTabs(listTag, types, {
      label: ({ name }) => name,
      select: ({ refId }) => {
        this.type = refId;
        this.updateUI();
        this.ui.listItem.scrollTo(0);
      },
    });
  }

  protected override show(benefits: LimitBeneVO): void {
    const { listItem, listTag } = this.ui;
    listItem.array = benefits.packsOf(this.type);
    for (const [index, { refId }] of benefits.types.entries())
      RPMgr.setIcon(benefits.hasFree(refId), listTag.items[index]!);
  }
}
