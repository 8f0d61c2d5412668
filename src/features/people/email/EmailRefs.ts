import { refs } from '#data/ref/refs';
import { mailRef } from './tables';

export const MailRefMgr = refs(mailRef, { id: 'getMailRef' });
