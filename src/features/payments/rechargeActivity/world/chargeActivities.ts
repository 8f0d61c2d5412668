import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { type Goals, goals } from '#world/kit/activity/goals';
import { resolveGoods } from '#world/kit/goods';
import { accRechargeGiftRef, dailyRechargeGiftRef, signInRechargeCountRef } from '../tables';

type Own = Goals<number>;

const paid = (what: string, price: number): number => (what === 'charge' ? price : 0);
const infoOf = ({ round: { activityId }, count, taken: rewardIds }: Own) => ({ activityId, count, rewardIds });

const daily = activity(CmdEnumActivityType.DailyRecharge, {
  goals: goals({
    rows: (rows) => rows(dailyRechargeGiftRef).map((row) => ({ ...row, goal: row.target })),
    daily: true,
    counts: paid,
    tell: (own) => own.round.player.tell(CmdCode.DailyRechargeBc, { rechargeInfos: [infoOf(own)] }),
  }),
});

const total = activity(CmdEnumActivityType.AccRecharge, {
  goals: goals({
    rows: (rows) => rows(accRechargeGiftRef).map((row) => ({ ...row, goal: row.target })),
    counts: paid,
    tell: (own) => own.round.player.tell(CmdCode.AccRechargeBc, { rechargeInfos: [infoOf(own)] }),
  }),
});

/** Number of consecutive days with a payment, up to today. If the player hasn't paid today, counts up to yesterday. */
function daysInARow({ counts, round: { day } }: Own): number {
  const last = counts[day] ? day : day - 1;
  let days = 0;
  while (counts[last - days]) days++;
  return days;
}

const signInInfo = (own: Own) => ({
  activityId: own.round.activityId,
  info: { continuityDays: own.count, rewardedCountIds: own.taken },
});
const signIn = activity(CmdEnumActivityType.SignInRecharge, {
  goals: goals({
    rows: (rows) => rows(signInRechargeCountRef).map((row) => ({ ...row, goal: row.days })),
    counts: paid,
    now: daysInARow,
    tell: (own) => own.round.player.tell(CmdCode.SignInRechargeBc, signInInfo(own)),
  }),
});

/** Number of days in the longest series of payments without a missed day. */
function longestPaymentSeries(counts: Own['counts']): number {
  const runTo = (day: number): number => (counts[day] ? runTo(day - 1) + 1 : 0);
  return Math.max(0, ...Object.keys(counts).map((day) => runTo(Number(day))));
}

// When the activity ends, also mail unclaimed rewards for an earlier, longer series of days with payments.
signIn.owes(({ goals: own, rows }) =>
  rows(signInRechargeCountRef)
    .filter(
      ({ refId, days }) => days > own.count && days <= longestPaymentSeries(own.counts) && !own.taken.includes(refId),
    )
    .flatMap(({ reward }) => resolveGoods(reward)),
);

export const requestHandlers: Handlers = {
  [CmdCode.DailyRechargeInfo]: daily.always((_, __, own) => ({ rechargeInfo: infoOf(own.goals) })),
  [CmdCode.DailyRechargeReward]: daily.play((_, { refId }, own) => ({ reward: own.goals.claim(refId) })),
  [CmdCode.AccRechargeInfo]: total.always((_, __, own) => ({ rechargeInfo: infoOf(own.goals) })),
  [CmdCode.AccRechargeReward]: total.play((_, { refId }, own) => ({ reward: own.goals.claim(refId) })),
  [CmdCode.SignInRechargeInfo]: signIn.always((_, __, own) => signInInfo(own.goals)),
  [CmdCode.SignInCountReward]: signIn.play((_, { refId }, own) => ({
    reward: own.goals.claim(refId),
    ...signInInfo(own.goals),
  })),
};
