import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdEmailVO } from '#protocol/net';
import { EmailData, eEMAIL_STATE } from './EmailData';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Raised when the list of mails has been loaded, and when mails have expired. */
    [CmdCode.EmailList]: undefined;
  }
}

/** The player's in-game mails. */
export class EmailProxy extends StateProxy<KeyedList<EmailData>> {
  static override readonly NAME: string = 'EmailProxy';
  declare static readonly re: EmailProxy;

  protected fresh(): KeyedList<EmailData> {
    return new KeyedList(({ emailId }) => emailId);
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.EmailAddBc, this, ({ email }) => {
      if (email && !this.getEmail(email.emailId)) this.state.patch([new EmailData(email)]);
    });
    clock.real.loop(Second, this, this.dropExpired);
  }

  getEmailList(): EmailData[] {
    return this.state.all;
  }

  getEmail(emailId: number): EmailData | undefined {
    return this.state.get(emailId);
  }

  cmdEmailListReqMsg = () => request(CmdCode.EmailList, null, ({ email }) => this.mergeMails(email));

  cmdEmailReadReqMsg = (emailId: number) =>
    request(CmdCode.EmailRead, { emailId }, (answer) => this.getEmail(answer.emailId)?.setState(eEMAIL_STATE.READ));

  /** Claims the attachments of a mail. Without an id, claims all attachments and marks all mails as read. */
  cmdEmailReceiveReqMsg = (emailId?: number) =>
    request(CmdCode.EmailReceive, { emailId }, ({ receiveIds }) => {
      for (const id of receiveIds) this.getEmail(id)?.setState(eEMAIL_STATE.RECEIVE);
    });

  /** Deletes a mail. Without an id, deletes all read mails that have nothing left to claim. */
  cmdEmailDeleteReqMsg = (emailId?: number) =>
    request(CmdCode.EmailDelete, { emailId }, ({ deleteIds }) => this.state.drop(deleteIds));

  /**
   * Adds the mails from the server's list to the loaded ones. Loaded mails that are missing in the server's list are
   * kept until they expire or the player deletes them.
   */
  private mergeMails(records: readonly CmdEmailVO[]): void {
    for (const vo of records) {
      const known = this.getEmail(vo.emailId);
      if (known) known.vo = vo;
      else this.state.patch([new EmailData(vo)]);
    }
  }

  private dropExpired(): void {
    const now = TimerUtils.serverTime;
    const expired = this.getEmailList().filter((email) => email.expireTime <= now);
    if (expired.length === 0) return;
    this.state.drop(expired.map(({ emailId }) => emailId));
    AppFacade.it.tell(CmdCode.EmailList);
  }
}
