import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { CmdCode } from '#protocol/codes';
import { SelectShopViewUI } from '#ui/selectShop/SelectShopView';
import { type SelectShop, SelectShopProxy } from '../SelectShopProxy';
import { type CustomPack, packSlotCount } from '../SelectShopRules';

const ROW = 214;
const LINE = 104;
const PER_LINE = 3;

/** View of the activity that sells packs whose items the player selects. */
export class SelectShopView extends view(SelectShopViewUI, eOpenRefId.SelectShop, ActivityRecordPage) {
  protected readonly records = SelectShopProxy.re.records;

  protected override listens(): EventHandlers {
    return { ...super.listens(), [CmdCode.ProductInfo]: this.updateUI };
  }

  protected override begin({ activity }: SelectShop): void {
    const { lbTime, list } = this.ui;
    this.setTitle(activity.activityName);
    lbTime.text = `${Language.p44} ${formatDateRange(activity.startTime, activity.closeTime)}`;
    list.enableAutoCellSize((pack: CustomPack) => ROW + LINE * Math.floor((packSlotCount(pack) - 1) / PER_LINE));
    SelectShopProxy.re.markSeen();
  }

  protected override show(): void {
    this.ui.list.array = SelectShopProxy.re.packs;
  }
}
