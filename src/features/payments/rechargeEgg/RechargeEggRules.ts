/** What client and world agree on about eggs that make a payment worth more. */

export enum RechargeEggState {
  notLottery = 0,
  isLottery = 1,
  isRecharge = 2,
}

interface Drawn {
  readonly state: number;
  readonly curBallIds: readonly number[];
  readonly lotteryCount: number;
}

/** Operators say how many eggs may be drawn from one nest, as text; without that, all of them. */
export const drawsLeft = ({ curBallIds, lotteryCount }: Drawn, most: string): number =>
  Math.max(0, (Number(most) || curBallIds.length) - lotteryCount);

export const canDraw = (nest: Drawn, most: string): boolean =>
  nest.state === RechargeEggState.notLottery && drawsLeft(nest, most) > 0 && nest.curBallIds.some((id) => id > 0);

const WHOLE = 10_000;

/** What comes on top of a payment, in diamonds. */
export const bonusOf = (paid: number, rate: number): number => Math.floor((paid * (rate - WHOLE)) / WHOLE);

export const rateText = (rate: number): string => (rate / WHOLE).toFixed(1);
