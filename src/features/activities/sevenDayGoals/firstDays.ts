import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import { Day, Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';

const { SEVEN_DAY_ACTIVITY_SCORE } = eCURRENCY_INITIAL_TYPE;
/** Number of days for which the seven-day activity has tasks and gift packs */
export const GOAL_DAYS = 7;

/**
 * Milliseconds until a deadline of the seven-day activity. `constant` is the name of the game constant that contains
 * the deadline, in seconds after midnight of the player's registration day.
 */
function msUntil(constant: string): number {
  const first = TimerUtils.zeroPoint(longToNumber(GlobalData.player.registerTime));
  return first + getConstantRefNumber(constant) * Second - TimerUtils.serverTime;
}
/** Milliseconds until the tasks and gift packs of the seven-day activity end */
export const msUntilGoalsEnd = (): number => msUntil('sevenDayEndTime');
/** Milliseconds until players can no longer claim rewards of the seven-day activity */
export const msUntilRewardsEnd = (): number => msUntil('sevenDayRewardEndTime');

/** Whether the player can still use the seven-day activity, which begins on the day of registration. */
export const activityOpen = (): boolean => msUntilRewardsEnd() > 0;

/** Current day of the seven-day activity, from 1 to 7. Stays 7 after the last day. */
export const currentGoalDay = (): number => GOAL_DAYS - Math.max(0, Math.ceil(msUntilGoalsEnd() / Day) - 1);

/** Number of points that the player has collected in the seven-day activity */
export const ownedGoalPoints = (): number => ItemUtils.getResItemNum(SEVEN_DAY_ACTIVITY_SCORE);

/** Separates the points of the seven-day activity from other rewards. `score` is the sum of the points. */
export function separateGoalPoints(items: readonly ItemVO[]): {
  readonly rewards: readonly ItemVO[];
  readonly score: number;
} {
  const isScore = ({ itemRefId }: ItemVO): boolean => itemRefId === SEVEN_DAY_ACTIVITY_SCORE;
  return {
    rewards: items.filter((item) => !isScore(item)),
    score: items.filter(isScore).reduce((sum, { count }) => sum + count, 0),
  };
}
