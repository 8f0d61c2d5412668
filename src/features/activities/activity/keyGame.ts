import { TaskState } from '#protocol/net';
import type { ActivityTasks } from './ActivityTasks';
import { DyActivityUtils } from './DyActivityUtils';
import type { DynamicActivityVO } from './DynamicActivityVO';
import { hasFreePack, type UselessItem } from './goodsRows';
import { type KeyGift, type KeyTask, listedGifts, normalizeKeyGift } from './KeyRules';

/** Record of a lottery activity in which draws cost keys. Players get keys from tasks and gifts. */
export interface KeyLottery {
  readonly activity: DynamicActivityVO;
  readonly tasks: readonly KeyTask[];
  readonly gifts: readonly KeyGift[];
  readonly taskInfo: ActivityTasks;
  /** Returns how often the player has received a gift. */
  readonly giftInfo: { of(refId: number): number };
}

/** Returns the state of a task. A task that the server hasn't reported yet counts as accepted. */
export const getTaskState = ({ taskInfo }: KeyLottery, refId: number): TaskState =>
  taskInfo.get(refId)?.state ?? TaskState.Accepted;

/** Whether a task reward of this day can be claimed. Rewards that only contain the item `useless` don't count. */
export function canTakeDayTaskGift(
  { activity, taskInfo, tasks }: KeyLottery,
  day: number,
  useless?: UselessItem,
): boolean {
  const ofDay = tasks.filter(({ days }) => days === day);
  return day <= DyActivityUtils.getTaskCurrDays(activity) && taskInfo.calls(ofDay, useless);
}
/** Whether the task badge is lit: a reward can be claimed. Ignores rewards that contain only the `useless` item. */
export const hasTaskRed = (game: KeyLottery, useless?: UselessItem): boolean =>
  game.tasks.some(({ days }) => canTakeDayTaskGift(game, days, useless));

/** Whether the gift badge is lit: a free gift is available. Ignores gifts that contain only the `useless` item. */
export const hasGiftRed = ({ gifts, giftInfo }: KeyLottery, useless?: UselessItem): boolean => {
  const once = listedGifts(gifts).map((gift) => ({ ...normalizeKeyGift(gift), most: Math.max(1, gift.buyLimit) }));
  return hasFreePack(once, { count: (refId) => giftInfo.of(refId), useless });
};
