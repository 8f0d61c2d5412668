import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { type Goals, goals, paidVipExp } from '#world/kit/activity/goals';
import { DIAMONDS } from '#world/kit/goods';
import { diamondConsumeRewardRef, dyCumulativeChargeRef } from '../tables';

const charge = activity(
  CmdEnumActivityType.DyCumulativeCharge,
  {
    goals: goals({
      rows: (rows) => rows(dyCumulativeChargeRef).map((row) => ({ ...row, goal: row.vipExp })),
      counts: paidVipExp,
      tell: ({ round: { player, activityId }, count: chargeVipExp }) =>
        player.tell(CmdCode.DyCumulativeChargeBc, { activityId, chargeVipExp }),
    }),
  },
  { badge: CmdRedPointType.DyCumulativeChargeRed },
);

const infoOf = ({ count, taken }: Goals<number>) => ({ totalCount: count, processIds: taken });
const spending = activity(CmdEnumActivityType.DiamondConsume, {
  goals: goals({
    rows: (rows) => rows(diamondConsumeRewardRef).map((row) => ({ ...row, goal: row.costNum })),
    counts: (what, count, item) => (what === 'spent' && item === DIAMONDS ? count : 0),
    tell: (own) => own.round.player.tell(CmdCode.DiamondConsumeBc, { info: infoOf(own) }),
  }),
});

export const requestHandlers: Handlers = {
  [CmdCode.DyCumulativeChargeInfo]: charge.always((_, __, { goals: { count, taken } }) => ({
    chargeVipExp: count,
    chargeReward: taken,
  })),
  [CmdCode.DyCumulativeChargeTakeReward]: charge.always((_, { refId }, own) => ({
    reward: own.goals.claim(refId),
    chargeReward: [refId],
  })),
  [CmdCode.DiamondConsumeInfo]: spending.always((_, __, own) => ({ info: infoOf(own.goals) })),
  [CmdCode.DiamondConsumeProcessReward]: spending.always((_, { refId }, own) => ({
    reward: own.goals.claim(refId),
    info: infoOf(own.goals),
  })),
};
