import type { Callback } from '#engine/Handler';
import type { PointerEvent } from '#engine/Stage';
import { escapeText, type TextLike } from '#engine/text/markup';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CommonAlertDialogUI } from '#ui/kit/dialog/CommonAlertDialog';
import { answer } from './answer';

interface LabelledAmount {
  readonly label: string;
  readonly icon: string;
  readonly amount: string;
  readonly note?: string;
}

/** Texts, buttons and handlers of an alert. All are optional. */
export interface AlertArgs {
  readonly content?: TextLike;
  readonly title?: string;
  readonly confirm?: Callback | null;
  readonly confirmTitle?: string;
  readonly cancel?: Callback | null;
  readonly cancelTitle?: string;
  /** Called when the dialog closes, or when another question replaces this one. */
  readonly closed?: () => void;
  readonly isSingleBtn?: boolean;
  readonly hideCloseBtn?: boolean;
  readonly isCloseOnSide?: boolean;
  /** Amount that is shown in place of `content`. */
  readonly price?: LabelledAmount;
  /** Amount that is shown below `content`. */
  readonly cost?: LabelledAmount;
}

const MIN_TEXT_HEIGHT = 110;

/** Shows a question or a notice. If the dialog is already open, the new question replaces the current one. */
export class CommonAlertDialog<A extends AlertArgs = AlertArgs> extends view(CommonAlertDialogUI)<A> {
  override readonly goesOn = true;
  private isObsolete = false;
  private shownArgs: AlertArgs | null = null;

  protected override listens(): EventHandlers {
    return {
      [NotifyName.OPEN_LOGIN_VIEW]: () => {
        this.isObsolete = true;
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
    // Inform the caller of the old question that a new question replaces it.
    if (this.args !== this.shownArgs) this.shownArgs?.closed?.();
    super.onReopen();
  }

  protected override updateUI(): void {
    this.isObsolete = false;
    this.shownArgs = this.args;
    const { ui } = this;
    const { content = '', title, confirmTitle, cancelTitle, isSingleBtn, hideCloseBtn, isCloseOnSide } = this.alertArgs;
    this.showSums();
    ui.htmlContent.html = escapeText(content);
    // Long texts are easier to read when left-aligned.
    ui.htmlContent.align = ui.htmlContent.contentHeight > 2 * MIN_TEXT_HEIGHT ? 'left' : 'center';
    ui.htmlContent.boxHeight = Math.max(MIN_TEXT_HEIGHT, ui.htmlContent.contentHeight);
    ui.lbTitle.text = title || Language.hint;
    ui.btnConfirm.label = confirmTitle || Language.p300;
    ui.btnCancel.label = cancelTitle || Language.cancel;
    ui.btnCancel.visible = !isSingleBtn;
    ui.btnClose.visible = !hideCloseBtn;
    this.toDialog(this.isEnableEffect(), isCloseOnSide ?? true);
    // A question closes together with the view below it. Notices and questions that must be answered stay open.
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

  /**
   * Handles the back key. If the dialog has no close button, the key counts as a tap on "cancel". Otherwise returns
   * false, and the caller closes the dialog.
   */
  decline(): boolean {
    const { hideCloseBtn = false } = this.alertArgs;
    if (hideCloseBtn) this.btnCannelClickHandler();
    return hideCloseBtn;
  }

  private answer(handler: Callback | null | undefined, event: PointerEvent | undefined): void {
    answer(event?.currentTarget, this, this.isObsolete ? null : handler);
  }
}
