import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { registerSeller } from '#world/kit/sellers';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { weeklyCardRef } from '../tables';

const DAYS = 7;
const rows = loadRows(weeklyCardRef);

interface Card {
  /** First day on which the card is no longer valid, in days since the epoch. */
  endDay: number;
  /** Day on which the player claimed the latest daily gift, in days since the epoch; 0 = never. */
  given: number;
}

const cards = definePlayerState<Record<number, Card>>('weeklyCard', () => ({}));

const infoOf = (player: Player, refId: number) => {
  const { endDay, given } = cards(player)[refId]!;
  const { clock } = player.world;
  return { refId, effectTime: clock.startOf(endDay), reward: given === clock.dayOf() };
};

export const requestHandlers: Handlers = {
  [CmdCode.WeeklyCardInfo]: (player) => ({ infos: Object.keys(cards(player)).map((id) => infoOf(player, Number(id))) }),
  [CmdCode.WeeklyCardDailyReward]: (player, { refId }) => {
    const card = cards(player)[refId];
    const today = player.world.clock.dayOf();
    if (!card || today >= card.endDay || card.given === today) throw new Refusal('今天没有礼物可领');
    card.given = today;
    return { refId, reward: grant(player, resolveGoods(rows.get(refId)!.reward)) };
  },
};

registerSeller(CmdPayType.weeklyCard, {
  find: ({ param }) => rows.get(param),
  check: (_, { param, productId }) => rows.get(param)?.productId === productId,
  // The card is valid for seven days, including the day of the purchase. If the player still has a card, it is extended
  // by seven days.
  deliver(player, { param }) {
    const refId = Number(param);
    const own = cards(player);
    const today = player.world.clock.dayOf();
    own[refId] = { given: own[refId]?.given ?? 0, endDay: Math.max(today, own[refId]?.endDay ?? 0) + DAYS };
    player.tell(CmdCode.WeeklyCardBc, { info: infoOf(player, refId) });
  },
});
