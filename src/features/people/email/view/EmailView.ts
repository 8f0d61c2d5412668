import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { EmptyTip } from '#kit/list/EmptyTip';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { EmailViewUI } from '#ui/email/EmailView';
import { compareEmails } from '../EmailData';
import { EmailProxy } from '../EmailProxy';

/** List of the player's in-game mails. */
export class EmailView extends view(EmailViewUI, eOpenRefId.email) {
  protected override listens(): EventHandlers {
    const { EmailList, EmailDelete, EmailRead, EmailReceive, EmailAddBc } = CmdCode;
    return {
      ...onAny([EmailList, EmailDelete, EmailRead, EmailReceive, EmailAddBc], this.refresh),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.boxContent.visible = false;
    ui.listEmail.tapHandler = (_item, _cell, index) => this.openMail(index);
    ui.btnGetAll.clickHandler = () => this.claimAll();
    ui.btnDelAll.clickHandler = () => this.deleteAll();
    void EmailProxy.re.cmdEmailListReqMsg();
  }

  private refresh(): void {
    const { ui } = this;
    const emails = EmailProxy.re.getEmailList().sort(compareEmails);
    ui.listEmail.array = emails;
    ui.txtCount.text = emails.filter((email) => email.isClaimable).length;
    ui.txtCountAll.text = `/${emails.length}`;
    ui.boxContent.visible = emails.length > 0;
    EmptyTip.checkTip(emails.length === 0, Language.m242, ui.boxLetters);
    // Use `gray` instead of `disabled`: a tap on a grey button still shows a tip that explains why there is nothing to
    // do.
    ui.btnGetAll.gray = !this.hasPendingMail;
    ui.btnDelAll.gray = emails.length === 0;
  }

  private get hasPendingMail(): boolean {
    return EmailProxy.re.getEmailList().some((email) => email.isClaimable || email.isUnread);
  }

  private openMail(index: number): void {
    const { listEmail } = this.ui;
    const email = listEmail.getItem(index);
    if (!email) return;
    const row = listEmail.getCell(index)!;
    const { isUnread, emailId } = email;
    pushView(row, 'EmailDetailView', email);
    if (isUnread) void submit(row, () => EmailProxy.re.cmdEmailReadReqMsg(emailId));
  }

  private claimAll(): void {
    if (this.hasPendingMail) void submit(this.ui.btnGetAll, () => EmailProxy.re.cmdEmailReceiveReqMsg());
    else UIHelper.showTips(Language.LanguageEmail.noMailToPickUpNow);
  }

  private deleteAll(): void {
    const { btnDelAll } = this.ui;
    if (EmailProxy.re.getEmailList().length === 0) UIHelper.showTips(Language.LanguageEmail.noMailToDelNow);
    else
      UIHelper.showConfirmView(Language.LanguageEmail.isDelAllMail, () =>
        submit(btnDelAll, () => EmailProxy.re.cmdEmailDeleteReqMsg()),
      );
  }
}
