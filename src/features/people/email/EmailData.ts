import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdEmailVO } from '#protocol/net';
import { MailRefMgr } from './EmailRefs';

export enum eEMAIL_STATE {
  UNREAD = 0,
  READ = 1,
  /** The player has claimed the attachments. */
  RECEIVE = 2,
  DELETE = 3,
}

export enum eEMAIL_READ_STATE {
  READ = 0,
  UNREAD = 1,
}

export enum eEMAIL_ACCESSORY_STATE {
  NONE = 0,
  HAVE = 1,
}

export enum eEMAIL_RECEIVE_STATE {
  ALREADY = 0,
  NOT_YET = 1,
}

/** An in-game mail: the server's record and values derived from it. */
export class EmailData {
  constructor(public vo: CmdEmailVO) {}

  get emailId(): number {
    return this.vo.emailId;
  }

  get sendTime(): number {
    return longToNumber(this.vo.sendTime);
  }

  get expireTime(): number {
    return longToNumber(this.vo.expireTime);
  }

  get readType(): eEMAIL_READ_STATE {
    return this.vo.state === eEMAIL_STATE.UNREAD ? eEMAIL_READ_STATE.UNREAD : eEMAIL_READ_STATE.READ;
  }

  get accessoryType(): eEMAIL_ACCESSORY_STATE {
    return this.vo.attachment.trim() ? eEMAIL_ACCESSORY_STATE.HAVE : eEMAIL_ACCESSORY_STATE.NONE;
  }

  get receiveType(): eEMAIL_RECEIVE_STATE {
    return this.vo.state === eEMAIL_STATE.RECEIVE ? eEMAIL_RECEIVE_STATE.ALREADY : eEMAIL_RECEIVE_STATE.NOT_YET;
  }

  get isUnread(): boolean {
    return this.readType === eEMAIL_READ_STATE.UNREAD;
  }

  get isClaimable(): boolean {
    return this.accessoryType === eEMAIL_ACCESSORY_STATE.HAVE && this.receiveType === eEMAIL_RECEIVE_STATE.NOT_YET;
  }

  get items(): ItemVO[] {
    return ItemUtils.design2itemList(this.vo.attachment.trim());
  }

  getMailHead(): string {
    return this.fromTemplate('mailHead') ?? (this.vo.mailHead || Language.m244);
  }

  getSignature(): string {
    return this.fromTemplate('signature') ?? (this.vo.signature || Language.m245);
  }

  setState(state: eEMAIL_STATE): void {
    this.vo.state = state;
  }

  private fromTemplate(column: 'mailHead' | 'signature'): string | undefined {
    const { emailRefId } = this.vo;
    return emailRefId > 0 ? MailRefMgr.it.getMailRef(emailRefId)?.[column] : undefined;
  }
}

/** Sorts unread mails first, then mails with unclaimed attachments, then the rest; each newest first. */
export function compareEmails(a: EmailData, b: EmailData): number {
  const group = (email: EmailData): number => (email.isUnread ? -1 : email.isClaimable ? 0 : 1);
  return group(a) - group(b) || b.sendTime - a.sendTime;
}
