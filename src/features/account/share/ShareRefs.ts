import { refs } from '#data/ref/refs';
import { shareConfigRef, shareTaskRef } from './tables';

export const ShareConfigRefMgr = refs(shareConfigRef, { id: 'getShareConfigRefById' });
export const ShareTaskRefMgr = refs(shareTaskRef, { by: { getShareTaskRefsByType: 'type' } });
