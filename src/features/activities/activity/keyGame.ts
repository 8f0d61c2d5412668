import { TaskState } from '#protocol/net';
import type { ActivityTasks } from './ActivityTasks';
import { DyActivityUtils } from './DyActivityUtils';
import type { DynamicActivityVO } from './DynamicActivityVO';
import { hasFreePack, type UselessItem } from './goodsRows';
import { type KeyGift, type KeyTask, listedGifts, normalizeKeyGift } from './KeyRules';

/** Record of an activity with a lottery that is paid with keys. Players get keys from tasks and gifts. */
export interface KeyGame {
  readonly activity: DynamicActivityVO;
  readonly tasks: readonly KeyTask[];
  readonly gifts: readonly KeyGift[];
  readonly taskInfo: ActivityTasks;
  /** How often the player got each gift. */
  readonly giftInfo: { of(refId: number): number };
}

/** Tasks that the server hasn't reported count as accepted. */
export const getTaskState = ({ taskInfo }: KeyGame, refId: number): TaskState =>
  taskInfo.get(refId)?.state ?? TaskState.Accepted;

export function canTakeDayTaskGift(
  { activity, taskInfo, tasks }: KeyGame,
  day: number,
  useless?: UselessItem,
): boolean {
  const ofDay = tasks.filter(({ days }) => days === day);
  return day <= DyActivityUtils.getTaskCurrDays(activity) && taskInfo.calls(ofDay, useless);
}
/** Whether a task's reward can be claimed. Ignores rewards that contain only useless keys. */
export const hasTaskRed = (game: KeyGame, useless?: UselessItem): boolean =>
  game.tasks.some(({ days }) => canTakeDayTaskGift(game, days, useless));

/**
 * Whether a free gift is available. Gifts without a limit count only until the player got them once, and gifts that
 * contain only useless keys don't count.
 */
export const hasGiftRed = ({ gifts, giftInfo }: KeyGame, useless?: UselessItem): boolean => {
  const once = listedGifts(gifts).map((gift) => ({ ...normalizeKeyGift(gift), most: Math.max(1, gift.buyLimit) }));
  return hasFreePack(once, { count: (refId) => giftInfo.of(refId), useless });
};
