import { PreDescRefMgr } from '#data/ref/tables/CommonRefs';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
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
      confirmCallback: confirm,
      cancelCallback: cancel ?? confirm,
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
    if (document) UIHelper.showPreDescView(id, '', title ?? document.name);
  },

  /** The login's notices, one below the other. */
  notices(reply: unknown): void {
    const text = noticeText(reply);
    if (text) UIHelper.showPreDescView(0, text, Language.noticeTitle);
    else talk.tip(Language.p647);
  },
};

interface NoticeReply {
  readonly noticeList?: readonly { readonly content: string }[];
}

function noticeText(reply: unknown): string {
  try {
    return ((reply as NoticeReply | undefined)?.noticeList ?? [])
      .flatMap(({ content }) => JSON.parse(content).list as { title: string; content: string }[])
      .map(({ title, content }) => `${title}_${content}`)
      .join('<br><br>');
  } catch {
    return '';
  }
}
