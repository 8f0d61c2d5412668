import { RPBaseCtrl } from '#data/redpoint/RPBaseCtrl';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { EmailProxy } from './EmailProxy';

/** A letter waits to be read, or its attachments to be claimed. */
class EmailCtrl extends RPBaseCtrl {
  protected override readonly wakers = [
    CmdCode.EmailList,
    CmdCode.EmailRead,
    CmdCode.EmailReceive,
    CmdCode.EmailDelete,
    CmdCode.EmailAddBc,
  ];

  readonly letters = this.checker(eOpenRefId.email, ({ prePath }) => {
    const waits = EmailProxy.re.getEmailList().some((email) => email.isUnread || email.isClaimable);
    this.toggle(waits, prePath);
  });
}

export const emailCtrl = new EmailCtrl();
