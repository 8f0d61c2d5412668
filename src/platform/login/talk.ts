import { PreDescRefMgr } from '#data/ref/tables/CommonRefs';
import { gameHooks } from '#framework/hooks';
import { UIHelper } from '#kit/UIHelper';

export interface Question {
  readonly content: string;
  readonly title?: string;
  readonly confirm: () => void;
  readonly confirmTitle?: string;
  /** Without it there is only one button. */
  readonly cancel?: () => void;
  readonly cancelTitle?: string;
}

/** How the login road speaks to the player. A question stays until it is answered. */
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

  /** One of the documents that can be read before the login. */
  describe(id: number, title?: string): void {
    const document = PreDescRefMgr.it.getPreDescRefById(id);
    if (document) UIHelper.showPreDescView(id, null, title ?? document.name);
  },
};
