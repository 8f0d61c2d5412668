import { packRows } from '#features/activities/activity/goodsRows';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ClothingActivityMoonCloudPackViewUI } from '#ui/clothingActivityMoonCloud/ClothingActivityMoonCloudPackView';
import { ClothingActivityMoonCloudProxy } from '../ClothingActivityMoonCloudProxy';
import { CommonClothingActivityProxy } from '../CommonClothingActivityProxy';
import { type PointEventRecord, uselessPointItem } from '../PointEventProxy';
import { toPointPack } from '../PointEventRules';
import { PointEventDialog } from './PointEventDialog';

/** Base class for a dialog with daily packs: free, for items, or as a gift for payments on the same day. */
export abstract class PointPackView extends view(ClothingActivityMoonCloudPackViewUI, 0, PointEventDialog) {
  protected override show(event: PointEventRecord): void {
    const { activity, giftInfo, packs, words } = event;
    const title = words[2]?.desc;
    if (title) this.setTitle(title);
    const goods = packs.map(toPointPack).sort((a, b) => a.type - b.type || a.refId - b.refId);
    this.ui.list.array = packRows(goods, {
      count: giftInfo.of,
      asks: 'howMany',
      locked: () => (activity.isOver ? Language.p510 : ''),
      useless: uselessPointItem(event, this.event.itemId),
      buy: (refId, count) => this.event.sendTakeGiftReward(activity.activityId, refId, count),
    });
  }
}

export class ClothingActivityMoonCloudPackView extends PointPackView {
  protected readonly event = ClothingActivityMoonCloudProxy.re;
}

export class CommonClothingActivityPackView extends PointPackView {
  static override readonly NAME: string = 'CommonClothingActivityPackView';
  protected readonly event = CommonClothingActivityProxy.re;
}
