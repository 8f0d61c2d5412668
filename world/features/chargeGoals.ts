import { stateOf } from '#features/chargeGoals/GoalRules';
import { diamondConsumeRewardRef, dyCumulativeChargeRef } from '#features/chargeGoals/tables';
import { eReceiveStatus } from '#framework/enums/views';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity } from '../kit/activities';
import { DIAMONDS, goodsOf, grant } from '../kit/goods';
import { vipExpFor } from '../kit/products';
import { badge } from '../kit/redPoints';
import type { Player } from '../Player';
import type { World } from '../world';

interface Goals {
  /** What was paid, or spent, so far. */
  count: number;
  readonly taken: number[];
}

const fresh = (): Goals => ({ count: 0, taken: [] });
const charge = activity(CmdEnumActivityType.DyCumulativeCharge, fresh);
const spending = activity(CmdEnumActivityType.DiamondConsume, fresh);

const infoOf = ({ count, taken }: Goals) => ({ totalCount: count, processIds: taken });

/** Hands over the reward of a goal that was reached, once. */
function claim(player: Player, goals: Goals, refId: number, need: number | undefined, reward = '') {
  if (need === undefined || stateOf(refId, need, goals) !== eReceiveStatus.canReceive)
    throw new Refusal('这份礼物现在不能领取');
  goals.taken.push(refId);
  return grant(player, goodsOf(reward));
}

const chargeBadge = badge(CmdRedPointType.DyCumulativeChargeRed, (player) =>
  charge
    .runs(player)
    .some(({ state, rows }) =>
      rows(dyCumulativeChargeRef).some(
        ({ refId, vipExp }) => stateOf(refId, vipExp, state) === eReceiveStatus.canReceive,
      ),
    ),
);

export const handlers: Handlers = {
  [CmdCode.DyCumulativeChargeInfo]: charge.always((_, __, { state }) => ({
    chargeVipExp: state.count,
    chargeReward: state.taken,
  })),
  [CmdCode.DyCumulativeChargeTakeReward]: charge.always((player, { refId }, { state, rows }) => {
    const goal = rows(dyCumulativeChargeRef).find((row) => row.refId === refId);
    const reward = claim(player, state, refId, goal?.vipExp, goal?.reward);
    chargeBadge.tell(player);
    return { chargeReward: [refId], reward };
  }),
  [CmdCode.DiamondConsumeInfo]: spending.always((_, __, { state }) => ({ info: infoOf(state) })),
  [CmdCode.DiamondConsumeProcessReward]: spending.always((player, { refId }, { state, rows }) => {
    const goal = rows(diamondConsumeRewardRef).find((row) => row.refId === refId);
    const reward = claim(player, state, refId, goal?.costNum, goal?.reward);
    return { info: infoOf(state), reward };
  }),
};

export function start(world: World): void {
  world.events.on('happened', (player, what, price) => {
    if (what !== 'charge') return;
    for (const { activityId, state } of charge.runs(player)) {
      state.count += vipExpFor(price);
      player.tell(CmdCode.DyCumulativeChargeBc, { activityId, chargeVipExp: state.count });
      chargeBadge.tell(player);
    }
  });
  world.events.on('spent', (player, item, count) => {
    if (item !== DIAMONDS) return;
    for (const { state } of spending.runs(player)) {
      state.count += count;
      player.tell(CmdCode.DiamondConsumeBc, { info: infoOf(state) });
    }
  });
}
