import type { Callback } from '#engine/Handler';
import type { PointerEvent } from '#engine/Stage';
import { escapeText, type TextLike } from '#engine/text/markup';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CommonAlertDialogUI } from '#ui/kit/dialog/CommonAlertDialog';
import { answer } from './answer';

/** What something costs: a word, a picture, an amount. */
interface Sum {
  readonly label: string;
  readonly icon: string;
  readonly amount: string;
  readonly note?: string;
}

/** Whatever is missing leaves the layout as it is. */
export interface AlertArgs {
  readonly content?: TextLike;
  readonly title?: string;
  readonly confirm?: Callback | null;
  readonly confirmTitle?: string;
  readonly cancel?: Callback | null;
  readonly cancelTitle?: string;
  /** However it closed. */
  readonly closed?: () => void;
  readonly isSingleBtn?: boolean;
  readonly hideCloseBtn?: boolean;
  readonly isCloseOnSide?: boolean;
  /** In place of the text. */
  readonly price?: Sum;
  /** Below the text. */
  readonly cost?: Sum;
}

/** Of the text, so that a short question has room to breathe. */
const LEAST_HEIGHT = 110;

/** Asks the player to confirm something. Pushed again while it is open, text and action change together. */
export class CommonAlertDialog<A extends AlertArgs = AlertArgs> extends view(CommonAlertDialogUI)<A> {
  override readonly goesOn = true;
  private dropped = false;
  private asked: AlertArgs | null = null;

  protected override listens(): EventHandlers {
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
    this.alertArgs.closed?.();
  }

  protected get alertArgs(): AlertArgs {
    return this.args ?? {};
  }

  override onReopen(): void {
    // Whoever asked before gets no other answer any more.
    if (this.args !== this.asked) this.asked?.closed?.();
    super.onReopen();
  }

  protected override updateUI(): void {
    this.dropped = false;
    this.asked = this.args;
    const { ui } = this;
    const { content = '', title, confirmTitle, cancelTitle, isSingleBtn, hideCloseBtn, isCloseOnSide } = this.alertArgs;
    this.showSums();
    ui.htmlContent.html = escapeText(content);
    // Many lines are easier to read from the left.
    ui.htmlContent.align = ui.htmlContent.contentHeight > 2 * LEAST_HEIGHT ? 'left' : 'center';
    ui.htmlContent.boxHeight = Math.max(LEAST_HEIGHT, ui.htmlContent.contentHeight);
    ui.lbTitle.text = title || Language.hint;
    ui.btnConfirm.label = confirmTitle || Language.p300;
    ui.btnCancel.label = cancelTitle || Language.cancel;
    ui.btnCancel.visible = !isSingleBtn;
    ui.btnClose.visible = !hideCloseBtn;
    this.toDialog(this.isEnableEffect(), isCloseOnSide ?? true);
    // Not a notice, nor what she has to answer.
    this.isQuestion = !!this.alertArgs.confirm && !isSingleBtn && this.isCloseOnSide();
  }

  private showSums(): void {
    const { ui } = this;
    const { price, cost } = this.alertArgs;
    ui.boxWishTree.visible = price !== undefined;
    ui.boxCost.visible = cost !== undefined;
    ui.htmlContent.visible = !price;
    if (price) {
      ui.lb1.text = price.label;
      ui.imgIcon.skin = price.icon;
      ui.lb2.text = price.amount;
      ui.lb3.text = price.note ?? '';
    }
    if (cost) {
      ui.lb4.text = cost.label;
      ui.imgCostIcon.skin = cost.icon;
      ui.lb5.text = cost.amount;
    }
  }

  protected btnConfirmClickHandler(event?: PointerEvent): void {
    this.answer(this.alertArgs.confirm, event);
  }

  protected btnCannelClickHandler(event?: PointerEvent): void {
    this.answer(this.alertArgs.cancel, event);
  }

  /** Where somebody wants to go back. False when it may simply close. */
  decline(): boolean {
    const { hideCloseBtn = false } = this.alertArgs;
    if (hideCloseBtn) this.btnCannelClickHandler();
    return hideCloseBtn;
  }

  private answer(handler: Callback | null | undefined, event: PointerEvent | undefined): void {
    answer(event?.currentTarget, this, this.dropped ? null : handler);
  }
}
