/** What client and world agree on about eggs that make a payment worth more. */

export enum RechargeEggState {
  notLottery = 0,
  isLottery = 1,
  isRecharge = 2,
}

const WHOLE = 10_000;

/** What comes on top of a payment, in diamonds. */
export const bonusOf = (paid: number, rate: number): number => Math.floor((paid * (rate - WHOLE)) / WHOLE);

export const rateText = (rate: number): string => (rate / WHOLE).toFixed(1);
