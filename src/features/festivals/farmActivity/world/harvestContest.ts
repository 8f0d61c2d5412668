import { normalizeGift } from '#features/activities/activity/RowRules';
import { vipExpToday } from '#features/payments/recharge/world/recharge';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRankType, CmdRedPointType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { packs } from '#world/kit/activity/packs';
import { ranking } from '#world/kit/activity/ranking';
import { roundTask, tasks } from '#world/kit/activity/tasks';
import { countList } from '#world/kit/counts';
import { farmActivityGiftRef, farmActivityRankRewardRef, farmActivityTaskRef } from '../tables';

/** Number of farm plots that a bot harvests on each day on which it plays. */
const DAILY_HARVEST = 12;

const contest = activity(
  CmdEnumActivityType.farmActivity,
  {
    tasks: tasks({
      rows: (rows) => rows(farmActivityTaskRef).map(roundTask),
      endsWithPlay: true,
      tell: ({ player, activityId }, taskInfo) => player.tell(CmdCode.FarmActivityTaskBc, { activityId, taskInfo }),
    }),
    gifts: packs({
      rows: (rows) => rows(farmActivityGiftRef).map(normalizeGift),
      isOpen: ({ charge }, { round }) => vipExpToday(round.player) >= charge,
      daily: true,
      payType: CmdPayType.FarmActivityType,
      tell: (player, { activityId, refId, count, reward }) =>
        player.tell(CmdCode.FarmActivityBuyGiftBc, { activityId, gift: { refId, buyCountDaily: count }, reward }),
    }),
    ranking: ranking({
      type: CmdRankType.dyFarmActivity,
      bands: (rows) => rows(farmActivityRankRewardRef),
      counts: (what, count) => (what === 'harvest' ? count : 0),
      pace: DAILY_HARVEST,
    }),
  },
  { badge: CmdRedPointType.FarmActivityRed },
);

contest.hears('harvest', ({ activityId, player, ranking: { score } }) =>
  player.tell(CmdCode.FarmActivityRankScoreChangeBc, { activityId, score }),
);

export const requestHandlers: Handlers = {
  [CmdCode.FarmActivityInfo]: contest.always((_, { activityId }, { gifts, ranking: board, tasks: own }) => ({
    activityId,
    gifts: countList(gifts.bought, 'buyCountDaily'),
    task: own.list(),
    rankReward: board.isPaid,
  })),
  [CmdCode.FarmActivityTakeReward]: contest.award((_, __, own) => ({
    reward: own.ranking.claim(),
    rankReward: true,
  })),
  [CmdCode.FarmActivityTakeTaskReward]: contest.play((_, { refId }, own) => ({
    reward: own.tasks.claim(refId),
    task: own.tasks.infoOf(refId),
  })),
  [CmdCode.FarmActivityBuyGift]: contest.play((_, { refId, count }, { gifts }) => ({
    reward: gifts.buy(refId, count),
    gift: { refId, buyCountDaily: gifts.countOf(refId) },
  })),
};
