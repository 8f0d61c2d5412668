import { ItemUtils } from '#data/item/ItemUtils';
import { markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdClothesShowLotteryRecord } from '#protocol/net';
import { ClothesShowRecordUI } from '#ui/clothesShow/item/ClothesShowRecord';

/** Row in the list of lottery winners, with the player's name and the prize. */
export class ClothesShowRecord extends ClothesShowRecordUI {
  set dataSource(record: CmdClothesShowLotteryRecord) {
    const [item] = ItemUtils.design2itemList(record.itemReward);
    if (!item) return;
    const goods = HtmlTextUtil.color(`${item.itemName}x${item.count}`, item.orderColor);
    this.html.html = markup`${HtmlTextUtil.format(Language.m3, record.playerName, goods)}`;
  }
}
