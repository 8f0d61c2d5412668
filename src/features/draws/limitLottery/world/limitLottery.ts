import { drawCost } from '#features/activities/activity/DrawRules';
import { containsOnly, normalizeGift, normalizeOffer } from '#features/activities/activity/RowRules';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRedPointType, CmdTaskType, DynamicLotteryTimes } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { goals, paidVipExp } from '#world/kit/activity/goals';
import { ownedPackCounts, packs } from '#world/kit/activity/packs';
import type { Round } from '#world/kit/activity/parts';
import { prizePool } from '#world/kit/activity/prizePool';
import { dailyTask, tasks } from '#world/kit/activity/tasks';
import { countList } from '#world/kit/counts';
import { deduct, grant, ownedCount, resolveGoods } from '#world/kit/goods';
import {
  limitLotteryConfigRef,
  limitLotteryExchangeRef,
  limitLotteryGiftRef,
  limitLotteryRewardRef,
  limitLotteryTaskRef,
} from '../tables';

const { dailyType } = CmdTaskType;

/** Returns the item id of the rings after the draws have ended, when players no longer need rings. */
const useless = ({ isOngoing, rows }: Round): number | undefined =>
  isOngoing ? undefined : rows(limitLotteryConfigRef)[0]?.lotteryItem;

const lottery = activity(
  CmdEnumActivityType.LimitLottery,
  {
    pool: prizePool({ rows: (rows) => rows(limitLotteryRewardRef), free: { aDay: 1 } }),
    /** VIP experience that the player gains by payments during this activity. Unlocks gift packs. */
    paid: goals({
      rows: () => [],
      counts: paidVipExp,
      tell: ({ round: { player }, count: vipExp }) => player.tell(CmdCode.LimitLotteryVipExpChangeBc, { vipExp }),
    }),
    tasks: tasks({
      rows: (rows) => rows(limitLotteryTaskRef).map(dailyTask),
      renews: { [dailyType]: 'day' },
      useless,
      tell: ({ player }, moved) => player.tell(CmdCode.LimitLotteryTaskBc, { tasks: moved }),
    }),
    gifts: packs({
      daily: true,
      untilClosed: true,
      useless,
      rows: (rows) => rows(limitLotteryGiftRef).map(normalizeGift),
      // Don't sell packs that contain only rings after the draws have ended: rings only pay for draws.
      isOpen: ({ charge, price, reward }, { round }): boolean =>
        !(price && containsOnly(reward, useless(round) ?? 0)) &&
        (charge === 0 || lottery.whole(round).paid.count >= charge),
      payType: CmdPayType.LimitLotteryActivityType,
      tell: (player, { refId, count: buyCountDaily, reward }) =>
        player.tell(CmdCode.LimitLotteryBuyBc, { gift: { refId, buyCountDaily }, reward }),
    }),
    exchange: packs({ rows: (rows) => rows(limitLotteryExchangeRef).map(normalizeOffer), had: ownedPackCounts }),
  },
  { badge: CmdRedPointType.LimitLotteryRed },
);

export const requestHandlers: Handlers = {
  [CmdCode.LimitLotteryInfo]: lottery.always((_, __, { exchange, gifts, paid, pool, tasks: own }) => ({
    playerInfo: { dailyFreeTimes: pool.freeToday },
    tasks: own.list(),
    exchangeInfo: countList(exchange.bought, 'buyCountDaily'),
    gift: countList(gifts.bought, 'buyCountDaily'),
    vipExp: paid.count,
  })),
  [CmdCode.LimitLottery]: lottery.play((player, { times: kind }, { pool, rows }) => {
    if (!(kind in DynamicLotteryTimes)) throw new Refusal('一次抽一回或十回');
    const times = kind === DynamicLotteryTimes.TEN_TIMES ? 10 : 1;
    const { lotteryItem, oncePrice } = rows(limitLotteryConfigRef)[0]!;
    const won = pool.draw(times, () => {
      if (times === 1 && pool.useFree()) return;
      deduct(player, drawCost(lotteryItem, resolveGoods(oncePrice)[0]!, ownedCount(player, lotteryItem), times));
    });
    // Each draw also brings a ribbon, which the player can exchange for goods.
    const ribbons = resolveGoods(rows(limitLotteryExchangeRef)[0]?.cost ?? '').slice(0, 1);
    const goods = [
      ...ribbons.map(({ id }) => ({ id, count: times })),
      ...won.flatMap(({ reward }) => resolveGoods(reward)),
    ];
    return { playerInfo: { dailyFreeTimes: pool.freeToday }, reward: grant(player, goods) };
  }),
  [CmdCode.LimitLotteryExchange]: lottery.always((_, { refId, count }, { exchange }) => ({
    reward: exchange.buy(refId, count),
    exchangeInfo: { refId, buyCountDaily: exchange.countOf(refId) },
  })),
  [CmdCode.LimitLotteryTaskReward]: lottery.always((_, { refId }, { tasks: own }) => ({
    reward: own.claim(refId),
    task: own.infoOf(refId),
  })),
  [CmdCode.LimitLotteryBuy]: lottery.always((_, { refId, count }, { gifts }) => ({
    reward: gifts.buy(refId, count),
    gift: { refId, buyCountDaily: gifts.countOf(refId) },
  })),
};
