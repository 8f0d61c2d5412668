import { ResultCodeRefMgr } from '#data/ref/tables/CommonRefs';
import type { Callback } from '#engine/Handler';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CommonAlertDialog } from './dialog/CommonAlertDialog';
import { CommonHelpDialog } from './dialog/CommonHelpDialog';
import { TipsManager } from './tips/TipsManager';

export interface GameTips {
  readonly content: string;
  readonly confirmCallback?: Callback;
  readonly cancelCallback?: Callback;
  readonly title?: string;
  readonly confirmTitle?: string;
  readonly cancelTitle?: string;
  readonly isSingleBtn?: boolean;
  readonly hideCloseBtn?: boolean;
  readonly isCloseOnSide?: boolean;
  readonly from?: string;
  readonly ext?: readonly string[];
}

/** How every view speaks to the player: tips, questions, rewards and help. */
export class UIHelper {
  /** A text, or a result code of the server. All further values stand together in "{0}". */
  static showTips(tip: string | number, _colour?: string, ...values: readonly unknown[]): void {
    const text = typeof tip === 'number' ? ResultCodeRefMgr.it.getResultCodeRefById(tip)!.tip : tip;
    if (text) TipsManager.instance.showTextTips(StringUtil.format(text, values.join(',')));
  }

  static showTopTips(text: string): void {
    TipsManager.instance.showTextTopTips(text);
  }

  static showMoneyTips(text: string): void {
    TipsManager.instance.showTextMoneyTips(text);
  }

  static showRechargeTips(text: string): void {
    TipsManager.instance.showRechargeTips(text);
  }

  static showConfirmView(
    html: string,
    confirm: Callback,
    cancel?: Callback | null,
    from?: string,
    ext?: readonly string[],
    confirmTitle?: string,
    cancelTitle?: string,
  ): void {
    const args = [
      html,
      confirm,
      cancel,
      undefined,
      undefined,
      false,
      from,
      ext,
      false,
      confirmTitle,
      cancelTitle,
    ] as const;
    ViewMgr.it.push(CommonAlertDialog, args);
  }

  static showCommonTipsView(text: string, confirm?: Callback): void {
    ViewMgr.it.push(CommonAlertDialog, [text, confirm]);
  }

  static showGameTipsDialog(tips: GameTips): void {
    ViewMgr.it.push(CommonAlertDialog, [
      tips.content,
      tips.confirmCallback,
      tips.cancelCallback,
      tips.title,
      undefined,
      tips.isSingleBtn,
      tips.from,
      tips.ext,
      tips.hideCloseBtn,
      tips.confirmTitle,
      tips.cancelTitle,
      undefined,
      tips.isCloseOnSide,
    ]);
  }

  /** The rules of a feature. */
  static showSysDescView(id: number, text?: string, title?: string): void {
    ViewMgr.it.push(CommonHelpDialog, [id, text, title]);
  }

  /** A text that can be read before the login. */
  static showPreDescView(id: number, text?: string, title?: string): void {
    ViewMgr.it.push(CommonHelpDialog, [id, text, title, true]);
  }
}
