/** Value of `rewardType` for funds with free rewards, which players also get without buying the fund. */
export const FUND_WITH_FREE_REWARDS = 2;
/** Value of `priceType` for growth fund pages that players buy with items instead of real money. */
export const FUND_PAID_WITH_ITEMS = 0;

export enum FundRowState {
  notBought = 0,
  ahead = 1,
  ready = 2,
  taken = 3,
  /** The free reward is claimed. The player must buy the fund to claim the other reward. */
  freeTaken = 4,
  /** The free reward was claimed before the player bought the fund, so only the paid reward is left to claim. */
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

/** State of the rewards for a growth fund's goal. Depends on progress, purchase and claimed rewards. */
export function fundRowState(fund: Fund, { refId, count }: Goal, rewardType: number): FundRowState {
  const isAhead = fund.progress < count;
  const isFreeTaken = fund.freeReceivedId.includes(refId);
  if (fund.buy) {
    if (fund.receivedId.includes(refId)) return FundRowState.taken;
    if (isAhead) return FundRowState.ahead;
    return isFreeTaken ? FundRowState.paidLeft : FundRowState.ready;
  }
  if (rewardType !== FUND_WITH_FREE_REWARDS) return FundRowState.notBought;
  if (isFreeTaken) return FundRowState.freeTaken;
  return isAhead ? FundRowState.ahead : FundRowState.ready;
}

/** Whether the player has bought the fund and claimed all rewards on the page. */
export const isFundPageFinished = ({ buy, receivedId }: Omit<Fund, 'progress'>, goals: readonly Goal[]): boolean =>
  buy && goals.every(({ refId }) => receivedId.includes(refId));

/** Unlocked pages of a fund: all finished pages, and the next one. `pages` must be sorted by page number. */
export function unlockedFundPages<P>(pages: readonly P[], isOver: (page: P) => boolean): P[] {
  const next = pages.findIndex((page) => !isOver(page));
  return next < 0 ? [...pages] : pages.slice(0, next + 1);
}

/** Parses the condition that unlocks a fund page. `type` is empty if there is no condition. */
export function parseOpenCondition({ openFunc }: { readonly openFunc: string }): { type: string; target: number } {
  return openFunc ? JSON.parse(openFunc) : { type: '', target: 0 };
}
