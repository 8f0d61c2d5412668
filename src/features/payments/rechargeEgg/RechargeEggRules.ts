/** Progress of the player: no egg drawn, egg drawn, or payment made so that the bonus can be claimed. */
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

/** Number of eggs left to draw from a nest. `most`: limit set by operators, as text; empty = all eggs. */
export const eggDrawsLeft = ({ curBallIds, lotteryCount }: Drawn, most: string): number =>
  Math.max(0, (Number(most) || curBallIds.length) - lotteryCount);

/** Whether the player can draw another egg. `most` is the limit that operators set, as text; empty = no limit. */
export const canDrawEgg = (nest: Drawn, most: string): boolean =>
  nest.state === RechargeEggState.notLottery && eggDrawsLeft(nest, most) > 0 && nest.curBallIds.some((id) => id > 0);

const WHOLE = 10_000;

/** Bonus for a payment, in diamonds. `rate` is in ten-thousandths and includes the payment itself: 12000 adds 20 %. */
export const eggBonus = (paid: number, rate: number): number => Math.floor((paid * (rate - WHOLE)) / WHOLE);

/** Formats an egg's `rate`, which multiplies the diamonds of the next payment: 12000 becomes "1.2". */
export const formatEggFactor = (rate: number): string => (rate / WHOLE).toFixed(1);
