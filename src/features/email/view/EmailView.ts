import type { PointerEvent } from '#engine/Stage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { bindTap } from '#kit/dialog/bindTap';
import { EmptyTip } from '#kit/list/EmptyTip';
import { UIHelper } from '#kit/UIHelper';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { EmailViewUI } from '#ui/email/EmailView';
import { openFrom } from '../../item/view/tap';
import { emailOrder } from '../EmailData';
import { EmailProxy } from '../EmailProxy';
import { EmailDetailView } from './EmailDetailView';

/** All letters. */
export class EmailView extends BaseMediator<EmailViewUI> {
  static override readonly NAME: string = 'EmailView';
  static override readonly fnId: number = eOpenRefId.email;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new EmailViewUI());
  }

  protected override listens(): Listens {
    return {
      [CmdCode.EmailList]: this.refresh,
      [CmdCode.EmailDelete]: this.refresh,
      [CmdCode.EmailRead]: this.refresh,
      [CmdCode.EmailReceive]: this.refresh,
      [CmdCode.EmailAddBc]: this.refresh,
      [VZNotifyName.NetError]: (code: number) => UIHelper.showTips(code),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.boxContent.visible = false;
    ui.listEmail.mouseHandler = ({ type }: PointerEvent, index: number) => {
      if (type === 'click') this.openLetter(index);
    };
    ui.btnGetAll.clickHandler = () => this.claimAll();
    ui.btnDelAll.clickHandler = () => this.deleteAll();
    void EmailProxy.re.cmdEmailListReqMsg();
  }

  private refresh(): void {
    const { ui } = this;
    const emails = EmailProxy.re.getEmailList().sort(emailOrder);
    ui.listEmail.array = emails;
    ui.txtCount.text = emails.filter((email) => email.isClaimable).length;
    ui.txtCountAll.text = `/${emails.length}`;
    ui.boxContent.visible = emails.length > 0;
    EmptyTip.checkTip(emails.length === 0, Language.m242, ui.boxLetters);
  }

  private openLetter(index: number): void {
    const { listEmail } = this.ui;
    const email = listEmail.getItem(index);
    if (!email) return;
    const row = listEmail.getCell(index)!;
    const { isUnread } = email;
    openFrom(row, EmailDetailView, email);
    if (!isUnread) return;
    BeMgr.it.bindCode(row, CmdCode.EmailRead);
    void EmailProxy.re.cmdEmailReadReqMsg(email.emailId);
  }

  private claimAll(): void {
    const { btnGetAll } = this.ui;
    if (!EmailProxy.re.getEmailList().some((email) => email.isClaimable || email.isUnread)) {
      UIHelper.showTips(Language.LanguageEmail.noMailToPickUpNow);
      return;
    }
    BeMgr.it.bindCode(btnGetAll, CmdCode.EmailReceive);
    void sendOnce(btnGetAll, () => EmailProxy.re.cmdEmailReceiveReqMsg());
  }

  private deleteAll(): void {
    const { btnDelAll } = this.ui;
    if (EmailProxy.re.getEmailList().length === 0) {
      UIHelper.showTips(Language.LanguageEmail.noMailToDelNow);
      return;
    }
    bindTap(btnDelAll, 'CommonAlertDialog');
    UIHelper.showConfirmView(Language.LanguageEmail.isDelAllMail, () => {
      BeMgr.it.bindCode(btnDelAll, CmdCode.EmailDelete);
      void EmailProxy.re.cmdEmailDeleteReqMsg();
    });
  }
}
