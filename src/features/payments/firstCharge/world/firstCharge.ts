import { eReceiveStatus } from '#framework/enums/views';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { type Goals, goals } from '#world/kit/activity/goals';
import { grant, resolveGoods } from '#world/kit/goods';
import { dayRewardStatus, eFirstType, REQUIRED_PAYMENTS } from '../FirstChargeRules';
import { firstChargeDailyRewardRef, firstChargeRef } from '../tables';

const { notReceive, canReceive, isReceive } = eReceiveStatus;
const TIERS = [eFirstType.six, eFirstType.eighteen];

const firstCharge = activity(CmdEnumActivityType.FirstCharge, {
  /** Rewards for the day of the payment. Each goal is a total of the player's payments in yuan. */
  tiers: goals({
    rows: (rows) => rows(firstChargeRef).map((row) => ({ ...row, goal: REQUIRED_PAYMENTS[row.refId as eFirstType] })),
    counts: (what, price) => (what === 'charge' ? price : 0),
    tell: (own) => startPaidTiers(own),
  }),
  /**
   * State of the daily rewards in each payment tier: time of the payment (`start`), and days whose rewards are claimed
   * (`received`).
   */
  days: (): Partial<Record<eFirstType, { readonly start: number; readonly received: number[] }>> => ({}),
});

/** Starts the daily rewards of each tier that the player has reached with the payment, and notifies the client. */
function startPaidTiers({ count, round }: Goals<number>): void {
  const { activityId, days, player } = firstCharge.whole(round);
  const reached = TIERS.filter((tier) => !days[tier] && count >= REQUIRED_PAYMENTS[tier]);
  for (const tier of reached) days[tier] = { start: player.world.clock.now(), received: [] };
  if (reached.length > 0) player.tell(CmdCode.DynamicFirstChargeActiveBc, { activityId, refId: reached });
}

function tierOf({ days, tiers }: RoundOf<typeof firstCharge>, refId: eFirstType) {
  const { start: activeTime = 0, received: receivedDays = [] } = days[refId] ?? {};
  const status = !activeTime ? notReceive : tiers.taken.includes(refId) ? isReceive : canReceive;
  return { refId, status, activeTime, receivedDays };
}

// When the activity closes, mail the unclaimed daily rewards of all paid tiers, even for days still to come.
firstCharge.owes(({ days, rows }) =>
  rows(firstChargeDailyRewardRef)
    .filter(({ days: day, refId }) => days[refId as eFirstType]?.received.includes(day) === false)
    .flatMap(({ reward }) => resolveGoods(reward)),
);

export const requestHandlers: Handlers = {
  [CmdCode.DynamicFirstChargeInfoList]: firstCharge.always((_, __, run) => ({
    activityId: run.activityId,
    firstChargeInfos: TIERS.map((tier) => tierOf(run, tier)),
  })),
  [CmdCode.DynamicFirstChargeReward]: firstCharge.play((_, { refId }, { activityId, tiers }) => ({
    activityId,
    refId,
    reward: tiers.claim(refId),
  })),
  [CmdCode.DynamicFirstChargeDailyReward]: firstCharge.play((player, { refId, days: day }, run) => {
    const row = run.rows(firstChargeDailyRewardRef).find((one) => one.refId === refId && one.days === day);
    const tier = tierOf(run, refId);
    const { clock } = player.world;
    const today = tier.activeTime ? clock.dayOf() - clock.dayOf(tier.activeTime) + 1 : 0;
    if (!row || dayRewardStatus(tier, day, today) !== canReceive) throw new Refusal('这份礼物现在不能领取');
    tier.receivedDays.push(day);
    return { activityId: run.activityId, reward: grant(player, resolveGoods(row.reward)) };
  }),
};
