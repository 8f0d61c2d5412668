import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { goals } from '#world/kit/activity/goals';
import { findDailyGift } from '../RandomGiftRules';
import { stochasticRechargeGiftRef } from '../tables';

/** Numbers of the activity's days that have a gift. If the activity ran longer, later days would have none. */
const DAYS = Array.from({ length: 31 }, (_, index) => index + 1);

const gifts = activity(CmdEnumActivityType.StochasticRechargeActivity, {
  goals: goals({
    rows: (rows) => {
      const all = rows(stochasticRechargeGiftRef);
      return DAYS.flatMap((day) => {
        const gift = findDailyGift(all, day);
        return gift ? { ...gift, day, goal: 1 } : [];
      });
    },
    daily: true,
    counts: (what) => (what === 'charge' ? 1 : 0),
    tell: ({ round: { player }, count, taken: rewardIds }) =>
      player.tell(CmdCode.StochasticRechargeBc, { rechargeInfos: [{ count, rewardIds }] }),
  }),
});

export const requestHandlers: Handlers = {
  [CmdCode.StochasticRechargeInfo]: gifts.always((_, __, { day: days, goals: { count, taken: rewardIds } }) => ({
    rechargeInfo: { count, rewardIds },
    days,
  })),
  [CmdCode.StochasticRechargeReward]: gifts.play((_, { refId }, own) => ({ reward: own.goals.claim(refId) })),
};
