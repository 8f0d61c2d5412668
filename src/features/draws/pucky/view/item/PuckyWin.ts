import { ItemVO } from '#data/item/ItemVO';
import { markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdPuckyHistory } from '#protocol/net';
import { PuckyWinUI } from '#ui/pucky/item/PuckyWin';

const NAME_COLOUR = '#ffed99';

/** Entry in the list of recent wins: a player and the reward. */
export class PuckyWin extends PuckyWinUI {
  set dataSource(win: CmdPuckyHistory) {
    const name = HtmlTextUtil.color(win.playerName, NAME_COLOUR);
    this.html.html = markup`${HtmlTextUtil.format(Language.y59, name, new ItemVO(win.itemRefId, 1).itemName)}`;
  }
}
