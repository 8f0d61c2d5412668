/** Value of `rewardType`: players get the free rewards of a fund without buying it. */

export const WITH_FREE_REWARDS = 2;
export const PAID_WITH_ITEMS = 0;

export enum FundRowState {
  notBought = 0,
  ahead = 1,
  ready = 2,
  taken = 3,
  /** The free reward was claimed. The paid one requires the purchase. */
  freeTaken = 4,
  /** The fund was bought after the free reward was claimed, so only the paid one is left to claim. */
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

export function fundRowState(fund: Fund, { refId, count }: Goal, rewardType: number): FundRowState {
  const isAhead = fund.progress < count;
  const isFreeTaken = fund.freeReceivedId.includes(refId);
  if (fund.buy) {
    if (fund.receivedId.includes(refId)) return FundRowState.taken;
    if (isAhead) return FundRowState.ahead;
    return isFreeTaken ? FundRowState.paidLeft : FundRowState.ready;
  }
  if (rewardType !== WITH_FREE_REWARDS) return FundRowState.notBought;
  if (isFreeTaken) return FundRowState.freeTaken;
  return isAhead ? FundRowState.ahead : FundRowState.ready;
}

export const isFundPageFinished = ({ buy, receivedId }: Omit<Fund, 'progress'>, goals: readonly Goal[]): boolean =>
  buy && goals.every(({ refId }) => receivedId.includes(refId));

/** Unlocked pages of a fund: the finished ones and the next. `pages` must be in order. */
export function unlockedPages<P>(pages: readonly P[], isOver: (page: P) => boolean): P[] {
  const next = pages.findIndex((page) => !isOver(page));
  return next < 0 ? [...pages] : pages.slice(0, next + 1);
}

/** Parses the condition that opens a page. Without a condition, `type` is empty. */
export function parseOpenCondition({ openFunc }: { readonly openFunc: string }): { type: string; target: number } {
  return openFunc ? JSON.parse(openFunc) : { type: '', target: 0 };
}
