import { refMgr } from '#data/ref/refMgr';
import { single } from '#framework/single';
import { mailRef } from './tables';

export class MailRefMgr extends refMgr(mailRef, 'getMailRef') {
  static get it(): MailRefMgr {
    return single(this);
  }
}
