import { vipExpToday } from '#features/payments/recharge/world/recharge';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { goals } from '#world/kit/activity/goals';
import { ownedPackCounts, packs } from '#world/kit/activity/packs';
import type { Round } from '#world/kit/activity/parts';
import { roundTask, tasks } from '#world/kit/activity/tasks';
import { countList } from '#world/kit/counts';
import { items, ownedCount } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { KOI_LAMP, MOON_DEW, toPointGoal, toPointPack } from '../PointEventRules';
import {
  commonClothingActivityGiftRef,
  commonClothingActivityRewardRef,
  commonClothingActivityTaskRef,
  tailorGiftRef,
  tailorRewardRef,
  tailorTaskRef,
} from '../tables';

/**
 * Differences between the two outfit events with points: activity type, item, tables and messages. Their rules are the
 * same.
 */
const KINDS = {
  koi: {
    type: CmdEnumActivityType.commonClothingActivity,
    item: KOI_LAMP,
    badge: CmdRedPointType.DyCommonClothingActivity,
    rewards: commonClothingActivityRewardRef,
    quests: commonClothingActivityTaskRef,
    gifts: commonClothingActivityGiftRef,
    pointsChanged: CmdCode.CommonClothingActivityPointUpdateBc,
    tasksChanged: CmdCode.CommonClothingActivityTaskUpdateBc,
  },
  moon: {
    type: CmdEnumActivityType.tailor,
    item: MOON_DEW,
    badge: CmdRedPointType.DyTailor,
    rewards: tailorRewardRef,
    quests: tailorTaskRef,
    gifts: tailorGiftRef,
    pointsChanged: CmdCode.TailorPointUpdateBc,
    tasksChanged: CmdCode.TailorTaskUpdateBc,
  },
} as const;

const pointsIn = (item: number, count: number): number => count * Number(items.get(item)?.effectValue);

const createPointEvent = ({
  badge,
  gifts,
  item,
  pointsChanged,
  quests,
  rewards,
  tasksChanged,
  type,
}: (typeof KINDS)['koi' | 'moon']) => {
  /** Whether the player has enough points to unlock all pieces of the outfit. */
  const hasEnough = (round: Round): boolean => {
    const { points } = event.whole(round);
    return round.rows(rewards).every(({ value }) => value <= points.count);
  };
  const useless = (round: Round): number | undefined => (hasEnough(round) ? item : undefined);
  const event = activity(
    type,
    {
      points: goals({
        rows: (rows) => rows(rewards).map(toPointGoal),
        had: ownedPackCounts,
        counts: (what, count, subject) => (what === 'useItem' && subject === item ? pointsIn(item, count) : 0),
        tell: ({ count: point, round: { activityId, player } }) => player.tell(pointsChanged, { activityId, point }),
      }),
      tasks: tasks({
        rows: (rows) => rows(quests).map(roundTask),
        useless,
        tell: ({ activityId, player }, taskInfos) => player.tell(tasksChanged, { activityId, taskInfos }),
      }),
      packs: packs({
        daily: true,
        rows: (rows) => rows(gifts).map(toPointPack),
        isOpen: ({ charge }, { round }) => vipExpToday(round.player) >= charge,
        useless,
      }),
    },
    { badge },
  );
  // When the event closes, convert the player's unused items to points, including items from unclaimed tasks. The
  // pieces that these points unlock are mailed.
  event.owes(({ player, points }) => points.owedFor(pointsIn(item, ownedCount(player, item))));
  return event;
};

const [koi, moon] = [createPointEvent(KINDS.koi), createPointEvent(KINDS.moon)];
type Event = RoundOf<typeof koi>;

/** Adds points for items that the player uses. Returns false if the event isn't open: the items must be kept then. */
export function usePointItem(player: Player, item: number, count: number): boolean {
  const [run] = (item === KOI_LAMP ? koi : moon).runs(player);
  // After the play phase, `points` no longer counts the `useItem` action, so add the points here.
  if (run && !run.isOngoing) run.points.add(pointsIn(item, count));
  return run !== undefined;
}

const infoOf = (_: Player, __: unknown, { packs: gifts, points, tasks: own }: Event) => ({
  point: points.count,
  rewardRefId: points.taken,
  taskInfo: own.list(),
  giftInfo: countList(gifts.bought, 'buyCountDaily'),
});
const takeReward = (_: Player, { refId }: { readonly refId: number }, { points }: Event) => ({
  reward: points.claim(refId),
  rewardRefId: [refId],
});
const takeTaskReward = (_: Player, { taskId }: { readonly taskId: number }, { tasks: own }: Event) => ({
  reward: own.claim(taskId),
  taskInfo: own.infoOf(taskId),
});
const takeGift = (
  _: Player,
  { count, giftRefId: refId }: { readonly count: number; readonly giftRefId: number },
  { packs: gifts }: Event,
) => ({ reward: gifts.buy(refId, count), giftInfo: { refId, buyCountDaily: gifts.countOf(refId) } });

export const requestHandlers: Handlers = {
  [CmdCode.CommonClothingActivityInfo]: koi.always(infoOf),
  [CmdCode.CommonClothingActivityTakeReward]: koi.always(takeReward),
  [CmdCode.CommonClothingActivityTakeTaskReward]: koi.always(takeTaskReward),
  [CmdCode.CommonClothingActivityTakeGiftReward]: koi.play(takeGift),
  [CmdCode.TailorInfo]: moon.always(infoOf),
  [CmdCode.TailorTakeReward]: moon.always(takeReward),
  [CmdCode.TailorTakeTaskReward]: moon.always(takeTaskReward),
  [CmdCode.TailorTakeGiftReward]: moon.play(takeGift),
};
