import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { EmailProxy } from './EmailProxy';

/** Badge of the mailbox. Visible while a mail is unread or has unclaimed attachments. */
export const emailCtrl = badges({
  fnId: eOpenRefId.email,
  on: [CmdCode.EmailList, CmdCode.EmailRead, CmdCode.EmailReceive, CmdCode.EmailDelete, CmdCode.EmailAddBc],
  lights: { '': () => EmailProxy.re.getEmailList().some((email) => email.isUnread || email.isClaimable) },
});
