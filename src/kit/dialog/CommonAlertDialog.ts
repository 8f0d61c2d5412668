import type { Callback } from '#engine/Handler';
import type { PointerEvent } from '#engine/Stage';
import { escapeText, type TextLike } from '#engine/text/markup';
import type { Listens } from '#framework/facade/Bodies';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CommonAlertDialogUI } from '#ui/common/CommonAlertDialog';
import { answer } from './answer';

/** By position; whatever is missing leaves the layout as it is. */
export type AlertArgs = readonly [
  text?: TextLike,
  confirm?: Callback | null,
  cancel?: Callback | null,
  title?: string,
  confirmLabel?: string,
  isSingleBtn?: boolean | number,
  /** `DIAMOND_BUY` shows a price in place of the text, `COST_ITEM` a cost below it. */
  from?: string,
  /** Label, icon and amount of that box. */
  ext?: readonly string[],
  hideCloseBtn?: boolean,
  confirmTitle?: string,
  cancelTitle?: string,
  /** However it closed. */
  closed?: (() => void) | null,
  isCloseOnSide?: boolean,
];

/** Of the text, so that a short question has room to breathe. */
const LEAST_HEIGHT = 110;

/** Asks the player to confirm something. Pushed again while it is open, text and action change together. */
export class CommonAlertDialog<A extends readonly unknown[] = AlertArgs> extends view(CommonAlertDialogUI)<A> {
  private dropped = false;

  protected override listens(): Listens {
    return {
      [NotifyName.OPEN_LOGIN_VIEW]: () => {
        this.dropped = true;
      },
    };
  }

  protected override onInitUI(): void {
    this.ui.btnConfirm.clickHandler = (event: PointerEvent) => this.btnConfirmClickHandler(event);
    this.ui.btnCancel.clickHandler = (event: PointerEvent) => this.btnCannelClickHandler(event);
  }

  protected override onClose(): void {
    this.alertArgs[11]?.();
  }

  protected get alertArgs(): AlertArgs {
    return (this.args ?? []) as unknown as AlertArgs;
  }

  protected override updateUI(): void {
    this.dropped = false;
    const { ui } = this;
    const [text = '', , , title, label, single, from, ext, hideClose, confirmTitle, cancelTitle, , onSide] =
      this.alertArgs;
    this.showBox(from, ext ?? []);
    ui.htmlContent.html = escapeText(text);
    // Many lines are easier to read from the left.
    ui.htmlContent.align = ui.htmlContent.contentHeight > 2 * LEAST_HEIGHT ? 'left' : 'center';
    ui.htmlContent.boxHeight = Math.max(LEAST_HEIGHT, ui.htmlContent.contentHeight);
    ui.lbTitle.text = title || Language.hint;
    ui.btnConfirm.label = confirmTitle || label || Language.p300;
    ui.btnCancel.label = cancelTitle || Language.cancel;
    ui.btnCancel.visible = !single;
    ui.btnClose.visible = !hideClose;
    this.toDialog(this.isEnableEffect(), onSide ?? true);
  }

  private showBox(from: string | undefined, [label = '', icon = '', amount = '', more = '']: readonly string[]): void {
    const { ui } = this;
    const isPrice = from === NotifyName.DIAMOND_BUY;
    const isCost = from === NotifyName.COST_ITEM;
    ui.boxWishTree.visible = isPrice;
    ui.boxCost.visible = isCost;
    ui.htmlContent.visible = !isPrice;
    if (isPrice) {
      ui.lb1.text = label;
      ui.imgIcon.skin = icon;
      ui.lb2.text = amount;
      ui.lb3.text = more;
    } else if (isCost) {
      ui.lb4.text = label;
      ui.imgCostIcon.skin = icon;
      ui.lb5.text = amount;
    }
  }

  protected btnConfirmClickHandler(event?: PointerEvent): void {
    this.answer(this.alertArgs[1], event);
  }

  protected btnCannelClickHandler(event?: PointerEvent): void {
    this.answer(this.alertArgs[2], event);
  }

  private answer(handler: Callback | null | undefined, event: PointerEvent | undefined): void {
    answer(event?.currentTarget, this, this.dropped ? null : handler);
  }
}
