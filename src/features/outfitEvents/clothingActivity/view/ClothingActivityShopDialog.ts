import { ItemUtils } from '#data/item/ItemUtils';
import { byPackState, packRows } from '#features/activities/activity/goodsRows';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import type { Pack } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { ClothingActivityShopDialogUI } from '#ui/clothingActivity/ClothingActivityShopDialog';
import { dyClothingActivityCtrl } from '../badges';
import { type ClothingActivity, ClothingActivityProxy } from '../ClothingActivityProxy';
import { isWareForSale, toClothingWare, toDailyPack, toFreeWare, toPaymentGift } from '../ClothingActivityRules';
import { canBuyWithGold, openableWareRows } from '../pieceRows';

/** Shop of an outfit event. One tab sells boxes, one sells daily packs, and one opens the player's boxes. */
export class ClothingActivityShopDialog extends view(
  ClothingActivityShopDialogUI,
  eOpenRefId.CLOTHING_ACTIVITY1,
  ActivityRecordPage,
) {
  protected readonly records = ClothingActivityProxy.re.records;
  private rows = soldRows;

  /** Also updates the dialog after payments (`PlayerBc`), because payments can unlock a free gift. */
  protected override listens(): EventHandlers {
    return { ...super.listens(), ...onAny([CmdCode.PlayerBc], this.updateUI) };
  }

  protected override begin(): void {
    const pages = [
      { label: Language.waresSold, rows: soldRows, badge: 'tab1' },
      { label: Language.packsOfDay, rows: directRows, badge: 'tab2' },
      { label: Language.waresToOpen, rows: openableRows, badge: 'tab3' },
    ];
    bindTabs(this.ui.tab, pages, {
      label: ({ label }) => label,
      badge: ({ badge }) => dyClothingActivityCtrl.path('shop', badge),
      select: ({ rows }) => {
        this.rows = rows;
        this.updateUI();
        this.ui.list.scrollTo(0);
      },
    });
  }

  protected override show(record: ClothingActivity): void {
    const rows = this.rows(record);
    this.ui.list.array = rows;
    this.ui.boxNone.visible = this.rows === openableRows && rows.length === 0;
  }
}

const withItemName = <W extends { readonly reward: string }>(ware: W) => ({
  ...ware,
  name: ItemUtils.design2itemList(ware.reward)[0]?.itemName ?? '',
});

const lockReason = ({ activity }: ClothingActivity): string => (activity.isOver ? Language.p510 : '');

/** List rows of the goods for sale. Goods are free until the limit of free purchases is reached, then have a price. */
function soldRows(record: ClothingActivity): Pack[] {
  const { re } = ClothingActivityProxy;
  const { activity, freeItem, receivedFirstChargeReward, shopItem, wares } = record;
  const { activityId } = activity;
  const locked = () => lockReason(record);
  const isFree = (row: ClothingActivity['wares'][number]): boolean => freeItem.of(row.idRef) < row.freeTime;
  const sold = wares.filter(isWareForSale);
  return [
    ...packRows(sold.filter(isFree).map(toFreeWare).map(withItemName), {
      count: freeItem.of,
      locked,
      buy: (refId) => re.sendClothingActivityBuy(refId, activityId, true),
    }),
    ...packRows(
      sold
        .filter((row) => !isFree(row))
        .map(toClothingWare)
        .map((ware) => ({ ...withItemName(ware), calls: canBuyWithGold(ware, { count: shopItem.of }) })),
      {
        count: shopItem.of,
        locked,
        asks: 'howMany',
        buy: (refId, count) => re.sendClothingActivityBuy(refId, activityId, false, count),
      },
    ),
    ...packRows(
      wares
        .filter((row) => !isWareForSale(row))
        .map(toPaymentGift)
        .map((row) => ({ ...row, name: Language.giftOfCharge })),
      {
        count: () => Number(receivedFirstChargeReward),
        locked,
        buy: () => re.sendClothingActivityTakeFirstChargeReward(activityId),
      },
    ),
  ].sort(byPackState);
}

function directRows(record: ClothingActivity): Pack[] {
  const { activity, directBuyInfos, directs } = record;
  return packRows(directs.map(toDailyPack), {
    count: directBuyInfos.of,
    payType: CmdPayType.specialCode,
    locked: () => lockReason(record),
    buy: (refId) => ClothingActivityProxy.re.sendClothingActivityDirectBuyReq(refId, activity.activityId, 1),
  });
}

/** List rows of the boxes that the player can open, each with a badge. */
const openableRows = (record: ClothingActivity): Pack[] =>
  openableWareRows(record.wares.filter(({ useReward }) => useReward !== '').map(toClothingWare), {
    locked: lockReason(record),
    use: (refId, count) => ClothingActivityProxy.re.sendClothingActivityUse(refId, record.activity.activityId, count),
  })
    .filter(({ left }) => left)
    .map((row) => ({ ...row, calls: true }));
