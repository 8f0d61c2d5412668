import { ItemUtils } from '#data/item/ItemUtils';
import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { SocketMgr } from '#framework/net/SocketMgr';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import type { CmdEmailAddBC, CmdEmailVO } from '#protocol/net';
import { EmailData, eEMAIL_STATE } from './EmailData';

/** The player's letters. */
export class EmailProxy extends BaseProxy {
  static override readonly NAME: string = 'EmailProxy';

  static get re(): EmailProxy {
    return proxyOf(this);
  }

  private emails: EmailData[] = [];

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.EmailAddBc, this, this.postEmailAdd);
    clock.real.loop(Second, this, this.dropExpired);
  }

  override clear(): void {
    this.emails = [];
  }

  getEmailList(): EmailData[] {
    return this.emails;
  }

  getEmail(emailId: number): EmailData | undefined {
    return this.emails.find((email) => email.emailId === emailId);
  }

  async cmdEmailListReqMsg(): Promise<void> {
    const { email } = await SocketMgr.it.send(CmdCode.EmailList);
    this.setEmail(email);
    AppFacade.it.eventAll(CmdCode.EmailList);
  }

  async cmdEmailReadReqMsg(emailId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.EmailRead, { emailId });
    this.getEmail(answer.emailId)?.setState(eEMAIL_STATE.READ);
    AppFacade.it.eventAll(CmdCode.EmailRead);
  }

  /** Without an id: all that the server finds to claim, or to mark as read. */
  async cmdEmailReceiveReqMsg(emailId?: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.EmailReceive, { emailId });
    for (const id of answer.receiveIds) this.getEmail(id)?.setState(eEMAIL_STATE.RECEIVE);
    UIHelper.showRewardView(ItemUtils.server2itemList(answer.reward));
    AppFacade.it.eventAll(CmdCode.EmailReceive, answer);
  }

  /** Without an id: all that the server allows to be deleted. */
  async cmdEmailDeleteReqMsg(emailId?: number): Promise<void> {
    const { deleteIds } = await SocketMgr.it.send(CmdCode.EmailDelete, { emailId });
    this.emails = this.emails.filter((email) => !deleteIds.includes(email.emailId));
    AppFacade.it.eventAll(CmdCode.EmailDelete);
  }

  /** Letters that the answer lacks stay until they are deleted or expire. */
  private setEmail(records: readonly CmdEmailVO[]): void {
    for (const vo of records) {
      const known = this.getEmail(vo.emailId);
      if (known) known.vo = vo;
      else this.emails.push(new EmailData(vo));
    }
    this.emails.sort((a, b) => b.sendTime - a.sendTime);
  }

  private postEmailAdd({ email }: CmdEmailAddBC): void {
    if (email && !this.getEmail(email.emailId)) this.emails.push(new EmailData(email));
    AppFacade.it.eventAll(CmdCode.EmailAddBc);
  }

  private dropExpired(): void {
    const now = TimerUtils.serverTime;
    const left = this.emails.filter((email) => email.expireTime > now);
    if (left.length === this.emails.length) return;
    this.emails = left;
    AppFacade.it.eventAll(CmdCode.EmailList);
  }
}
