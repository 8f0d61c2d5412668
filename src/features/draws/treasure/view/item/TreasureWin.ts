import { ItemUtils } from '#data/item/ItemUtils';
import { markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdTreasureShowInfo } from '#protocol/net';
import { TreasureWinUI } from '#ui/treasure/item/TreasureWin';

/** Entry in the list of recent wins: a player and the prize. */
export class TreasureWin extends TreasureWinUI {
  set dataSource(win: CmdTreasureShowInfo) {
    const [item] = win.reward ? ItemUtils.server2itemList([win.reward]) : [];
    if (!item) return;
    const goods = HtmlTextUtil.color(`${item.itemName}×${item.count}`, item.orderColor);
    this.html.html = markup`${HtmlTextUtil.format(Language.treasureWin, win.playerName, goods)}`;
  }
}
