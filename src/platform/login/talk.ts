import { PreDescRefMgr } from '#data/ref/tables/CommonRefs';
import { gameHooks } from '#framework/hooks';
import { UIHelper } from '#kit/UIHelper';

export interface Question {
  readonly content: string;
  readonly title?: string;
  readonly confirm: () => void;
  readonly confirmTitle?: string;
  /** Called when the player taps the cancel button. Without this callback, the dialog has no cancel button. */
  readonly cancel?: () => void;
  readonly cancelTitle?: string;
}

/** Shows short messages, and dialogs that stay open until the player answers. */
export const talk = {
  tip(text: string): void {
    gameHooks.showTips(text);
  },

  ask({ content, title, confirm, cancel, confirmTitle, cancelTitle }: Question): void {
    UIHelper.showGameTipsDialog({
      content,
      title,
      confirm,
      cancel: cancel ?? confirm,
      confirmTitle,
      cancelTitle,
      isSingleBtn: !cancel,
      hideCloseBtn: true,
      isCloseOnSide: false,
    });
  },

  /** Shows a text document that is available before the login, such as the privacy policy. */
  describe(id: number, title?: string): void {
    const document = PreDescRefMgr.it.getPreDescRefById(id);
    if (document) UIHelper.showPreDescView(id, null, title ?? document.name);
  },
};
