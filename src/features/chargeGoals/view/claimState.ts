import { eReceiveStatus } from '#framework/enums/views';
import type { Claim } from '#kit/view/claim';

export const CLAIM_STATE: Readonly<Record<eReceiveStatus, Claim['state']>> = {
  [eReceiveStatus.notReceive]: 'open',
  [eReceiveStatus.canReceive]: 'ready',
  [eReceiveStatus.isReceive]: 'done',
};
