import { Markup, markup } from '#engine/text/markup';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { EmailDetailViewUI } from '#ui/email/EmailDetailView';
import { type EmailData, eEMAIL_ACCESSORY_STATE } from '../EmailData';
import { EmailProxy } from '../EmailProxy';

const HEIGHT = { withGoods: 903, without: 554 };

/** An in-game mail with its attachments. */
export class EmailDetailView extends view(EmailDetailViewUI)<EmailData> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.EmailReceive]: ({ receiveIds }) => {
        if (receiveIds.includes(this.args.emailId)) this.destroy();
      },
      [CmdCode.EmailList]: () => {
        if (EmailProxy.re.getEmail(this.args.emailId)) return;
        this.destroy();
        UIHelper.showTips(Language.p365);
      },
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.boxLetter.on('resize', this, this.fitHeight);
    ui.btnGet.clickHandler = () => submit(ui.btnGet, () => EmailProxy.re.cmdEmailReceiveReqMsg(this.args.emailId));
    ui.btnDelete.clickHandler = () => {
      void submit(ui.btnDelete, () => EmailProxy.re.cmdEmailDeleteReqMsg(this.args.emailId));
      this.destroy();
    };
  }

  protected override updateUI(): void {
    const { ui, args: email } = this;
    ui.lblTitle.text = email.vo.title;
    ui.lblTime.text = TimerUtils.timeFormat(email.sendTime);
    ui.lblHead.text = email.getMailHead();
    ui.lblSignature.text = email.getSignature();
    const { content } = email.vo;
    const { boxWidth } = ui.htmlContent;
    const letter = markup`${HtmlTextUtil.table()}${Markup.ours(content)}`;
    HtmlTextUtil.dealEditorContent(ui.htmlContent, letter, boxWidth, content);
    countdown(ui.lblGiftTime, email.expireTime, (left) => {
      ui.lblGiftTime.text = left > 0 ? TimerUtils.leftTimer(left, Language.m243) : Language.p365;
    });
    this.showGoods();
  }

  private showGoods(): void {
    const { ui, args: email } = this;
    const { isClaimable, items } = email;
    const hasGoods = email.accessoryType === eEMAIL_ACCESSORY_STATE.HAVE;
    ui.btnGet.visible = isClaimable;
    ui.btnDelete.visible = !isClaimable;
    ui.imgTaken.visible = hasGoods && !isClaimable;
    ui.imgSplit.visible = hasGoods;
    ui.boxItems.visible = hasGoods;
    ui.listItem.gray = !isClaimable;
    ui.listItem.array = items;
    this.fitHeight();
  }

  /**
   * Reduces the height of the view for a short mail without attachments. Hides the picture of flowers if the text needs
   * the space.
   */
  private fitHeight(): void {
    const { ui, args: email } = this;
    const room = (): number => ui.panelLetter.height - ui.boxLetter.height;
    ui.height = HEIGHT.withGoods;
    if (email.accessoryType === eEMAIL_ACCESSORY_STATE.NONE)
      ui.height = Math.max(HEIGHT.without, HEIGHT.withGoods - Math.max(0, room()));
    ui.imgPosy.visible = room() > ui.imgPosy.height / 2;
  }
}
