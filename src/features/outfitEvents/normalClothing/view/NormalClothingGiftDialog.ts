import { ItemUtils } from '#data/item/ItemUtils';
import { packRows } from '#features/activities/activity/goodsRows';
import { canBuyWithGold } from '#features/outfitEvents/clothingActivity/pieceRows';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import type { Pack } from '#kit/view/pack';
import { pushView } from '#kit/view/tap';
import { CmdPayType } from '#protocol/net';
import { NormalClothingGiftDialogUI } from '#ui/normalClothing/NormalClothingGiftDialog';
import { normalClothingBadgePath } from '../badges';
import { type NormalClothing, NormalClothingProxy } from '../NormalClothingProxy';
import { toNormalClothingPack, toNormalClothingWare } from '../NormalClothingRules';
import { NormalClothingDialog, withLimitLabel } from './NormalClothingDialog';

/** Sells the goods and packs of an outfit event. `NormalClothingShopDialog` offers other goods for tokens. */
export class NormalClothingGiftDialog extends view(NormalClothingGiftDialogUI, 0, NormalClothingDialog)<string> {
  private rows = wareRows;

  protected override begin({ activity: { activityId } }: NormalClothing): void {
    const { btnUse, tab } = this.ui;
    const pages = [
      { label: Language.waresSold, rows: wareRows, badge: 'shop' },
      { label: Language.packsOfDay, rows: giftRows, badge: 'direct' },
    ];
    bindTabs(tab, pages, {
      label: ({ label }) => label,
      badge: ({ badge }) => normalClothingBadgePath(activityId, 'gift', badge),
      select: ({ rows }) => {
        this.rows = rows;
        this.updateUI();
        this.ui.list.scrollTo(0);
      },
    });
    btnUse.clickHandler = () => pushView(btnUse, 'NormalClothingUseDialog', activityId);
  }

  protected override show(record: NormalClothing): void {
    this.ui.list.array = this.rows(record);
  }
}

const MAX_PER_PURCHASE = 100;

const commonSaleOptions = ({ activity }: NormalClothing) =>
  ({ asks: 'howMany', atOnce: MAX_PER_PURCHASE, locked: () => (activity.isOver ? Language.p510 : '') }) as const;

const wareRows = (record: NormalClothing): Pack[] =>
  packRows(
    record.wares
      .map(toNormalClothingWare)
      .map(withLimitLabel)
      .map((ware) => ({
        ...ware,
        name: ItemUtils.design2itemList(ware.reward)[0]!.itemName,
        calls: canBuyWithGold(ware, { count: record.shopItem.of }),
      })),
    {
      ...commonSaleOptions(record),
      count: record.shopItem.of,
      buy: (refId, count) => NormalClothingProxy.re.requestNormalClothingBuy(record.activity.activityId, refId, count),
    },
  );

const giftRows = (record: NormalClothing): Pack[] =>
  packRows(record.packs.map(toNormalClothingPack).map(withLimitLabel), {
    ...commonSaleOptions(record),
    count: record.directBuyInfos.of,
    payType: CmdPayType.normalClothingType,
    buy: (refId, count) =>
      NormalClothingProxy.re.requestNormalClothingDirectBuy(record.activity.activityId, refId, count),
  });
