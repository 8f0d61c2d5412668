import { OpenTradeLineItemUI } from '#ui/mainline/item/OpenTradeLineItem';

/** Label of a price band on the story map, with the line that connects it to the next one. */
export class OpenTradeLineItem extends OpenTradeLineItemUI {
  setData(tip: string, isNow: boolean, isLit: boolean, hasLine: boolean): void {
    this.lbTip.text = tip;
    this.lbTip.color = isNow ? '#ffffff' : '#946348';
    this.lbTip.stroke = isNow ? 4 : 0;
    this.imgSelect.visible = isNow;
    this.imgLine.visible = hasLine;
    this.imgLine.skin = `ui/openTrade/ktsl_${isLit ? '11' : '12'}.png`;
  }
}
