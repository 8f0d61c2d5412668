import { vipExpToday } from '#features/payments/recharge/world/recharge';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRankType, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { openSoldItems } from '#world/kit/activity/opened';
import { ownedPackCounts, packs } from '#world/kit/activity/packs';
import { ranking } from '#world/kit/activity/ranking';
import { countList } from '#world/kit/counts';
import { ownedCount, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';
import {
  addTitleToReward,
  isWareForSale,
  toClothingExchange,
  toClothingWare,
  toDailyPack,
  toFreeWare,
  toPaymentGift,
} from '../ClothingActivityRules';
import { specialCodeExchangeRef, specialCodeRankRef, specialCodeShopDirectRef, specialCodeShopRef } from '../tables';

/** Ranking points that an active player gains in a day. The scores of bots (simulated players) depend on it. */
const PACE = 30;

const event = activity(
  CmdEnumActivityType.ClothingActivity,
  {
    /** First purchases of goods in the shop, which are free. Paid purchases (`wares`) have their own limit. */
    free: packs({
      rows: (rows) => rows(specialCodeShopRef).filter(isWareForSale).map(toFreeWare),
      renews: ({ buyType }) => buyType,
    }),
    wares: packs({
      rows: (rows) => rows(specialCodeShopRef).filter(isWareForSale).map(toClothingWare),
      renews: ({ buyType }) => buyType,
    }),
    charge: packs({
      rows: (rows) =>
        rows(specialCodeShopRef)
          .filter((row) => !isWareForSale(row))
          .map(toPaymentGift),
      isOpen: ({ charge }, { round }) => vipExpToday(round.player) >= charge,
      renews: ({ buyType }) => buyType,
    }),
    direct: packs({
      daily: true,
      rows: (rows) => rows(specialCodeShopDirectRef).map(toDailyPack),
      payType: CmdPayType.specialCode,
      tell: (player, { refId, count: buyCountDaily, reward }) =>
        player.tell(CmdCode.ClothingActivityDirectBuyBc, { directBuyInfo: { refId, buyCountDaily }, reward }),
    }),
    exchange: packs({ rows: (rows) => rows(specialCodeExchangeRef).map(toClothingExchange), had: ownedPackCounts }),
    ranking: ranking({
      type: CmdRankType.clothingActivity,
      bands: (rows) => rows(specialCodeRankRef).map(addTitleToReward),
      pace: PACE,
      extra: (board) => ({ canReceivedReward: Number(board.calls()) }),
    }),
  },
  { badge: CmdRedPointType.DyClothingActivity, lights: ({ ranking: board }) => ({ btnRank: board.calls() }) },
);
type Event = RoundOf<typeof event>;

const shopItemOf = ({ free, wares }: Event, refId: number) => ({
  refId,
  buyCount: wares.countOf(refId),
  freeBuyCount: free.countOf(refId),
});

/**
 * Opens the player's remaining boxes after the play phase. The player can exchange the tokens in them until the event
 * closes.
 */
function openRemainingBoxes(player: Player, { ranking: board, rows }: Event): void {
  for (const ware of rows(specialCodeShopRef).filter(({ useReward }) => useReward !== '')) {
    const count = ownedCount(player, resolveGoods(ware.reward)[0]!.id);
    if (count > 0) openSoldItems(player, board, [{ ware, count }]);
  }
}

export const requestHandlers: Handlers = {
  [CmdCode.ClothingActivityInfo]: event.always((player, _, run) => {
    if (!run.isOngoing) openRemainingBoxes(player, run);
    return {
      shopItem: run.wares.rows.map(({ refId }) => shopItemOf(run, refId)),
      exchangeItem: countList(run.exchange.bought, 'exchangeCount'),
      receivedFirstChargeReward: run.charge.rows.some(({ refId }) => run.charge.countOf(refId) > 0),
      directBuyInfos: countList(run.direct.bought, 'buyCountDaily'),
    };
  }),
  [CmdCode.ClothingActivityBuy]: event.play((_, { refId, free, count }, run) => ({
    reward: (free ? run.free : run.wares).buy(refId, count),
    shopItem: shopItemOf(run, refId),
  })),
  [CmdCode.ClothingActivityUse]: event.play((player, { refId, count }, run) => {
    const ware = run.rows(specialCodeShopRef).find(({ idRef, useReward }) => idRef === refId && useReward !== '');
    if (!ware) throw new Refusal('没有可以打开的');
    return { reward: openSoldItems(player, run.ranking, [{ ware, count }]) };
  }),
  [CmdCode.ClothingActivityExchange]: event.always((_, { refId, count }, { exchange }) => ({
    reward: exchange.buy(refId, count),
    exchangeItem: { refId, exchangeCount: exchange.countOf(refId) },
  })),
  [CmdCode.ClothingActivityDirectBuy]: event.play((_, { refId, count }, { direct }) => ({
    reward: direct.buy(refId, count),
    // The client expects the count of this purchase here, not the total.
    directBuyInfo: { refId, buyCountDaily: count },
  })),
  [CmdCode.ClothingActivityTakeFirstChargeReward]: event.play((_, __, { charge }) => ({
    reward: charge.buy(charge.rows[0]?.refId ?? 0),
  })),
  [CmdCode.ClothingActivityTakeRankReward]: event.award((_, __, own) => ({ reward: own.ranking.claim() })),
};
