import { refs } from '#data/ref/refs';
import { shareConfigRef, shareTaskRef } from './tables';

/** Finds rows of `shareConfigRef`: daily limits, rewards and share cards for each way to share the game. */
export const ShareConfigRefMgr = refs(shareConfigRef, { id: 'getShareConfigRefById' });
/** Finds rows of `shareTaskRef`: tasks that reward players for the combined progress of their invited friends. */
export const ShareTaskRefMgr = refs(shareTaskRef, { by: { getShareTaskRefsByType: 'type' } });
