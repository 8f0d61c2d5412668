/*
 * Answers the seven-day goal requests on the world side. One activity definition combines tasks,
 * packs and rewards for points, each with rows from its own table, and the handlers work on a
 * player's share of it through `own`. Points aren't counted here: they are a currency that the
 * player owns, and the point rewards compare their goals with that amount.
 */
import { normalizeDayTask } from '#features/activities/activity/RowRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { goals } from '#world/kit/activity/goals';
import { packs } from '#world/kit/activity/packs';
import { roundTask, tasks } from '#world/kit/activity/tasks';
import { countList } from '#world/kit/counts';
import { ownedCount, resolveGoods } from '#world/kit/goods';
import { sevenDayActiveRewardRef, sevenDayGoalShopRef, sevenDayGoalTaskRef } from '../tables';

const { SEVEN_DAY_ACTIVITY_SCORE } = eCURRENCY_INITIAL_TYPE;

const firstDays = activity(
  CmdEnumActivityType.SevenDayActivity,
  {
    tasks: tasks({
      rows: (rows) => rows(sevenDayGoalTaskRef).map(normalizeDayTask).map(roundTask),
      tell: ({ player }, moved) => player.tell(CmdCode.SevenDayActivityTaskBc, { tasks: moved }),
    }),
    packs: packs({
      rows: (rows) =>
        rows(sevenDayGoalShopRef).map(({ sevenDayGoalShopRefId: refId, days: day, ...row }) => ({
          refId,
          day,
          reward: row.reward,
          price: row.realPrice,
          most: row.canPayCount,
        })),
    }),
    /** Rewards that players can claim once they own enough activity points. */
    points: goals({
      // The goal is the count of the first entry in `needActive`: an entry with a count of 50
      // gives a goal of 50. Each row therefore needs at least one entry.
      rows: (rows) =>
        rows(sevenDayActiveRewardRef).map((row) => ({ ...row, goal: resolveGoods(row.needActive)[0]!.count })),
      now: ({ round }) => ownedCount(round.player, SEVEN_DAY_ACTIVITY_SCORE),
    }),
    // Creates a new object on each call, because the tips request writes into it with
    // `Object.assign`.
    tips: () => ({ ignoreTips: false }),
  },
  { badge: CmdRedPointType.SevenDayActivityRed },
);

/**
 * Properties of an answer are evaluated in order, so `reward` has to come first: it performs the
 * claim or purchase, and the fields after it then report the new state.
 */
export const requestHandlers: Handlers = {
  [CmdCode.SevenDayActivityInfo]: firstDays.always((_, __, own) => ({
    ...own.tips,
    tasks: own.tasks.list(),
    purchasedGift: countList(own.packs.bought, 'buyCount'),
    activeReward: own.points.taken,
  })),
  [CmdCode.SevenDayActivityTaskReward]: firstDays.always((_, { refId }, own) => ({
    reward: own.tasks.claim(refId),
    task: own.tasks.infoOf(refId),
  })),
  [CmdCode.SevenDayActivityPurchaseGift]: firstDays.play((_, { refId }, own) => ({
    reward: own.packs.buy(refId),
    purchasedGift: countList(own.packs.bought, 'buyCount'),
  })),
  [CmdCode.SevenDayActivityActiveReward]: firstDays.always((_, { refId }, own) => ({
    reward: own.points.claim(refId),
    activeReward: own.points.taken,
  })),
  [CmdCode.SevenDayActivityVipTips]: firstDays.always((_, { ignoreTips }, { tips }) =>
    Object.assign(tips, { ignoreTips }),
  ),
};
