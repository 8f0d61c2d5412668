import { OpenTradeLineItemUI } from '#ui/mainline/item/OpenTradeLineItem';

/** List item on the story map that labels one of the five price ranges of a step. */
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
