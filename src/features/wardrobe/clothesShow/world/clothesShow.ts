import { drawCost } from '#features/activities/activity/DrawRules';
import { normalizeGift } from '#features/activities/activity/RowRules';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, DynamicLotteryTimes } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { goals, paidVipExp } from '#world/kit/activity/goals';
import { defineRoundState } from '#world/kit/activity/memory';
import { ownedPackCounts, packs } from '#world/kit/activity/packs';
import { prizePool } from '#world/kit/activity/prizePool';
import { dailyTask, tasks } from '#world/kit/activity/tasks';
import { draw } from '#world/kit/chance';
import { countList } from '#world/kit/counts';
import { deduct, type Goods, grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import type { Player } from '#world/Player';
import { CLOTHES_SHOW_POINTS, toClothesShowExchange } from '../ClothesShowRules';
import {
  clothesShowConfigRef,
  clothesShowExchangeRef,
  clothesShowGiftRef,
  clothesShowLotteryRef,
  clothesShowTaskRef,
} from '../tables';

const POINTS_PER_DRAW = 10;
const MAX_WINNERS = 30;

interface Log {
  readonly playerName: string;
  readonly itemReward: string;
}

/** Latest lottery prizes with the names of their winners. All players on a server share the list. */
const winnerLists = defineRoundState('clothesShowLogs', () => ({ drawn: [] as Log[] }));

const show = activity(CmdEnumActivityType.ClothesShow, {
  wheel: prizePool({ rows: (rows) => rows(clothesShowLotteryRef), free: { aDay: 1 } }),
  /** VIP experience that the player has gained by payments during the activity. Some gift packs require it. */
  paid: goals({
    rows: () => [],
    counts: paidVipExp,
    tell: ({ round: { player }, count: vipExp }) => player.tell(CmdCode.ClothesShowVipExpChangeBc, { vipExp }),
  }),
  tasks: tasks({
    rows: (rows) => rows(clothesShowTaskRef).map(dailyTask),
    tell: ({ player }, moved) => player.tell(CmdCode.ClothesShowTaskBc, { tasks: moved }),
  }),
  gifts: packs({
    daily: true,
    rows: (rows) => rows(clothesShowGiftRef).map(normalizeGift),
    isOpen: ({ charge }, { round }): boolean => charge === 0 || show.whole(round).paid.count >= charge,
    payType: CmdPayType.Clothes_Show,
    tell: (player, { refId, count: buyCountDaily, reward }) =>
      player.tell(CmdCode.ClothesShowBuyBc, { gift: { refId, buyCountDaily }, reward }),
  }),
  exchange: packs({
    daily: true,
    rows: (rows) => rows(clothesShowExchangeRef).map(toClothesShowExchange),
    had: ownedPackCounts,
  }),
});
type Show = RoundOf<typeof show>;

const infoOf = (player: Player, run: Show) => ({
  displayIds: run.rows(clothesShowLotteryRef).map(({ refId }) => refId),
  dailyFreeTimes: run.wheel.freeToday,
  vipExp: run.paid.count,
  curScore: ownedCount(player, CLOTHES_SHOW_POINTS),
});

/** Adds prizes to the list of winners, and sends the list to the server's online players who have the activity. */
function publishPrizes(player: Player, run: Show, won: readonly { readonly reward: string }[]): void {
  const own = winnerLists(player, run);
  const news = won.map(({ reward: itemReward }) => ({ playerName: player.record.nickname, itemReward }));
  own.drawn = [...own.drawn, ...news].slice(-MAX_WINNERS);
  for (const other of player.world.online())
    if (other.record.serverId === player.record.serverId && show.runs(other).length > 0)
      other.tell(CmdCode.ClothesShowRecordBc, { records: own.drawn });
}

export const requestHandlers: Handlers = {
  [CmdCode.ClothesShowInfo]: show.always((player, _, run) => ({
    playerInfo: infoOf(player, run),
    records: winnerLists(player, run).drawn,
    tasks: run.tasks.list(),
    exchangeInfo: countList(run.exchange.bought, 'buyCountDaily'),
    gift: countList(run.gifts.bought, 'buyCountDaily'),
  })),
  [CmdCode.ClothesShowLottery]: show.play((player, { times: kind }, run) => {
    if (!(kind in DynamicLotteryTimes)) throw new Refusal('一次转一回或十回');
    const times = kind === DynamicLotteryTimes.TEN_TIMES ? 10 : 1;
    const { lotteryItem, unitPrice } = run.rows(clothesShowConfigRef)[0]!;
    const won = run.wheel.draw(times, () => {
      if (times === 1 && run.wheel.useFree()) return;
      deduct(player, drawCost(lotteryItem, resolveGoods(unitPrice)[0]!, ownedCount(player, lotteryItem), times));
    });
    const goods = won.flatMap(({ reward }): Goods[] => resolveGoods(reward));
    const reward = grant(player, goods);
    grant(player, [{ id: CLOTHES_SHOW_POINTS, count: times * POINTS_PER_DRAW }]);
    publishPrizes(player, run, won);
    return { playerInfo: infoOf(player, run), reward };
  }),
  [CmdCode.ClothesShowExchange]: show.always((player, { refId, count }, run) => ({
    reward: run.exchange.buy(refId, count),
    exchangeInfo: { refId, buyCountDaily: run.exchange.countOf(refId) },
    playerInfo: infoOf(player, run),
  })),
  // Refuses purchases after the activity has ended: the packs contain lottery tickets, which would be useless.
  [CmdCode.ClothesShowBuy]: show.play((_, { refId, count }, { gifts }) => ({
    reward: gifts.buy(refId, count),
    gift: { refId, buyCountDaily: gifts.countOf(refId) },
  })),
  [CmdCode.ClothesShowTakeTaskReward]: show.always((_, { refId }, own) => ({
    reward: own.tasks.claim(refId),
    task: own.tasks.infoOf(refId),
  })),
};

/** Adds a random prize of each bot to the list of winners, once in 12 hours. */
defineBotHabit('clothesShow', 12 * HOUR, (neighbour, _, random) => {
  const [run] = show.runs(neighbour);
  if (run?.isOngoing) publishPrizes(neighbour, run, draw(run.rows(clothesShowLotteryRef), 1, { random }));
});
