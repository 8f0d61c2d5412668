/** What client and world agree on about funds. */

export const FREE_FOR_ALL = 2;
export const PAID_WITH_THINGS = 0;

export enum FundRowState {
  notBought = 0,
  ahead = 1,
  ready = 2,
  taken = 3,
  /** The rest of it needs the purchase. */
  freeTaken = 4,
  /** What was bought waits, though the free part was claimed before. */
  paidLeft = 5,
}

interface Fund {
  readonly buy: boolean;
  readonly progress: number;
  readonly receivedId: readonly number[];
  readonly freeReceivedId: readonly number[];
}

interface Goal {
  readonly refId: number;
  readonly count: number;
}

export function rowState(fund: Fund, { refId, count }: Goal, rewardType: number): FundRowState {
  const isAhead = fund.progress < count;
  const isFreeTaken = fund.freeReceivedId.includes(refId);
  if (fund.buy) {
    if (fund.receivedId.includes(refId)) return FundRowState.taken;
    if (isAhead) return FundRowState.ahead;
    return isFreeTaken ? FundRowState.paidLeft : FundRowState.ready;
  }
  if (rewardType !== FREE_FOR_ALL) return FundRowState.notBought;
  if (isFreeTaken) return FundRowState.freeTaken;
  return isAhead ? FundRowState.ahead : FundRowState.ready;
}

export const isFinished = ({ buy, receivedId }: Omit<Fund, 'progress'>, goals: readonly Goal[]): boolean =>
  buy && goals.every(({ refId }) => receivedId.includes(refId));

/** Of the pages of a fund in their order, those that are over and the next one. */
export function offeredOf<P>(pages: readonly P[], isOver: (page: P) => boolean): P[] {
  const next = pages.findIndex((page) => !isOver(page));
  return next < 0 ? [...pages] : pages.slice(0, next + 1);
}

/** The condition that opens a page; what can't be read asks for nothing. */
export function openingOf({ openFunc }: { readonly openFunc: string }): { type: string; target: number } {
  return openFunc ? JSON.parse(openFunc) : { type: '', target: 0 };
}
