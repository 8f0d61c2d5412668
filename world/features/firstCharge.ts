import { eFirstType, PAID_FOR, stateOn } from '#features/firstCharge/FirstChargeRules';
import { firstChargeDailyRewardRef, firstChargeRef } from '#features/firstCharge/tables';
import { eReceiveStatus } from '#framework/enums/views';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity } from '../kit/activity/activity';
import { goodsOf, grant } from '../kit/goods';
import type { Player } from '../Player';
import type { World } from '../world';

interface Tier {
  readonly refId: eFirstType;
  status: eReceiveStatus;
  /** When it was paid for. */
  activeTime: number;
  readonly receivedDays: number[];
}

interface State {
  paid: number;
  readonly tiers: readonly Tier[];
}

const tierOf = (refId: eFirstType): Tier => ({
  refId,
  status: eReceiveStatus.notReceive,
  activeTime: 0,
  receivedDays: [],
});

const firstCharge = activity(CmdEnumActivityType.FirstCharge, {
  state: (): State => ({
    paid: 0,
    tiers: [eFirstType.six, eFirstType.eighteen].map(tierOf),
  }),
});

function dueTier(player: Player, { tiers }: State, refId: number, day: number): Tier {
  const { clock } = player.world;
  const tier = tiers.find((one) => one.refId === refId);
  const today = tier?.activeTime ? clock.dayOf() - clock.dayOf(tier.activeTime) + 1 : 0;
  if (!tier || stateOn(tier, day, today) !== eReceiveStatus.canReceive) throw new Refusal('这份礼物现在不能领取');
  return tier;
}

export const handlers: Handlers = {
  [CmdCode.DynamicFirstChargeInfoList]: firstCharge.always((_, __, { activityId, state }) => ({
    activityId,
    firstChargeInfos: [...state.tiers],
  })),
  [CmdCode.DynamicFirstChargeReward]: firstCharge.play((player, { refId }, { activityId, state, rows }) => {
    const tier = dueTier(player, state, refId, 1);
    tier.status = eReceiveStatus.isReceive;
    const row = rows(firstChargeRef).find((one) => one.refId === refId);
    return { activityId, refId, reward: grant(player, goodsOf(row?.reward ?? '')) };
  }),
  [CmdCode.DynamicFirstChargeDailyReward]: firstCharge.play((player, { refId, days }, { activityId, state, rows }) => {
    const row = rows(firstChargeDailyRewardRef).find((one) => one.refId === refId && one.days === days);
    if (!row) throw new Refusal('这一天没有礼物');
    dueTier(player, state, refId, days).receivedDays.push(days);
    return { activityId, reward: grant(player, goodsOf(row.reward)) };
  }),
};

export function start(world: World): void {
  world.events.on('happened', (player, what, price) => {
    if (what !== 'charge') return;
    for (const { activityId, state } of firstCharge.runs(player)) {
      state.paid += price;
      const reached = state.tiers.filter(({ refId, activeTime }) => activeTime === 0 && state.paid >= PAID_FOR[refId]);
      if (reached.length === 0) continue;
      const now = player.world.clock.now();
      for (const tier of reached) Object.assign(tier, { status: eReceiveStatus.canReceive, activeTime: now });
      player.tell(CmdCode.DynamicFirstChargeActiveBc, { activityId, refId: reached.map(({ refId }) => refId) });
    }
  });
}
