import { refs } from '#data/ref/refs';
import { changeLogRef } from './tables';

export const ChangeRefMgr = refs(changeLogRef, { id: 'getRefById' });
