import { eReceiveStatus } from '#framework/enums/views';

/** What client and world agree on about goals of what was paid, or spent, while they run. */

interface Progress {
  readonly count: number;
  /** The goals whose rewards were claimed. */
  readonly taken: readonly number[];
}

export function stateOf(refId: number, need: number, { count, taken }: Progress): eReceiveStatus {
  if (taken.includes(refId)) return eReceiveStatus.isReceive;
  return count >= need ? eReceiveStatus.canReceive : eReceiveStatus.notReceive;
}

const ORDER = [eReceiveStatus.canReceive, eReceiveStatus.notReceive, eReceiveStatus.isReceive];

/** What can be claimed comes first, what was claimed last. */
export const byState = (a: eReceiveStatus, b: eReceiveStatus): number => ORDER.indexOf(a) - ORDER.indexOf(b);
