import { giftOn } from '#features/randomGift/RandomGiftRules';
import { stochasticRechargeGiftRef } from '#features/randomGift/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, dayIn, type Run } from '../kit/activities';
import { goodsOf, grant } from '../kit/goods';
import type { Player } from '../Player';
import type { World } from '../world';

interface Today {
  day: number;
  /** Purchases of this day. */
  count: number;
  rewardIds: number[];
}

const gifts = activity<Today>(CmdEnumActivityType.StochasticRechargeActivity, () => ({
  day: 0,
  count: 0,
  rewardIds: [],
}));

/** Every day begins with nothing paid and nothing taken. */
function today(player: Player, run: Run<Today>): Today {
  const { state } = run;
  const day = dayIn(player, run);
  if (state.day !== day) Object.assign(state, { day, count: 0, rewardIds: [] });
  return state;
}

export const handlers: Handlers = {
  [CmdCode.StochasticRechargeInfo]: gifts.always((player, _, run) => {
    const { day, count, rewardIds } = today(player, run);
    return { rechargeInfo: { count, rewardIds }, days: day };
  }),
  [CmdCode.StochasticRechargeReward]: gifts.play((player, { refId }, run) => {
    const { day, count, rewardIds } = today(player, run);
    const gift = giftOn(run.rows(stochasticRechargeGiftRef), day);
    if (gift?.refId !== refId || count === 0 || rewardIds.includes(refId)) throw new Refusal('这份礼物现在不能领取');
    rewardIds.push(refId);
    return { reward: grant(player, goodsOf(gift.reward)) };
  }),
};

export function start(world: World): void {
  world.events.on('happened', (player, what) => {
    if (what !== 'charge') return;
    for (const run of gifts.runs(player)) {
      const state = today(player, run);
      state.count++;
      const { count, rewardIds } = state;
      player.tell(CmdCode.StochasticRechargeBc, { rechargeInfos: [{ count, rewardIds }] });
    }
  });
}
