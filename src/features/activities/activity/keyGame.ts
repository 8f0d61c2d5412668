import { TaskState } from '#protocol/net';
import type { ActivityTasks } from './ActivityTasks';
import { DyActivityUtils } from './DyActivityUtils';
import type { DynamicActivityVO } from './DynamicActivityVO';
import { hasGift, type Useless } from './goodsRows';
import { giftOf, type KeyGift, type KeyTask, listed } from './KeyRules';

/** The record of a game whose draws take keys, which come from tasks and gifts. */
export interface KeyGame {
  readonly activity: DynamicActivityVO;
  readonly tasks: readonly KeyTask[];
  readonly gifts: readonly KeyGift[];
  readonly taskInfo: ActivityTasks;
  /** How often she had each gift. */
  readonly giftInfo: { of(refId: number): number };
}

/** One of which the server said nothing is under way. */
export const getTaskState = ({ taskInfo }: KeyGame, refId: number): TaskState =>
  taskInfo.get(refId)?.state ?? TaskState.Accepted;

export function canTakeDayTaskGift({ activity, taskInfo, tasks }: KeyGame, day: number, useless?: Useless): boolean {
  const ofDay = tasks.filter(({ days }) => days === day);
  return day <= DyActivityUtils.getTaskCurrDays(activity) && taskInfo.calls(ofDay, useless);
}
/** A task was done. Keys alone call her only while they open something. */
export const hasTaskRed = (game: KeyGame, useless?: Useless): boolean =>
  game.tasks.some(({ days }) => canTakeDayTaskGift(game, days, useless));

/** A gift costs nothing now. One without a limit calls her until she has had it, keys alone only while they open something. */
export const hasGiftRed = ({ gifts, giftInfo }: KeyGame, useless?: Useless): boolean => {
  const once = listed(gifts).map((gift) => ({ ...giftOf(gift), most: Math.max(1, gift.buyLimit) }));
  return hasGift(once, { count: (refId) => giftInfo.of(refId), useless });
};
