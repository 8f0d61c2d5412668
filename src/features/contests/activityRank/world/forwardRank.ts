/*
 * Runs the server's side of the spending contest: a score ranking, a prize wheel with a ranking of
 * its own, goals with rewards, and three shops. Spent items arrive through `forward.hears`, pass
 * `addUsed`, and raise the score, which in turn drives the goals in `steps`; turns of the wheel
 * raise `luck`, which drives `wheelSteps`. Refunds arrive through `start` and lower only the count
 * of spent items, not the score. Rows are looked up through `activeRows`, so rewards, goals and
 * offers follow the configuration that is active in the run.
 */
import { findRankBand } from '#features/contests/rankContest/ContestRules';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, DynamicLotteryTimes } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import type { ActivityFile, RowReader } from '#world/kit/activity/files';
import { type Goals, goals, paidVipExp } from '#world/kit/activity/goals';
import { defineRoundState } from '#world/kit/activity/memory';
import { packs } from '#world/kit/activity/packs';
import { type Ranking, ranking } from '#world/kit/activity/ranking';
import { dailyFileBuilders } from '#world/kit/activity/rounds';
import { draw } from '#world/kit/chance';
import { countList } from '#world/kit/counts';
import { defineAreaState } from '#world/kit/defineState';
import { deduct, type Goods, grant, itemVO, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import {
  activeForwardConfig,
  assignRanks,
  currentDiscountTier,
  parseScoreItems,
  rowsOfConfig,
} from '../ActivityRankRules';
import { kfForwardRankConfigRef } from '../tables';

/** Scores that an active bot gains in a day: in the contest, and on the prize wheel. */
const [USUAL_SCORE, USUAL_LUCK] = [400, 60];
/**
 * Limits both the shared log and each player's own list of prizes.
 */
const MAX_LOG_ENTRIES = 30;
const { ForwardRank } = CmdEnumActivityType;

/** Selects the configuration of the day. The configurations take turns, one each day. */
dailyFileBuilders.set(ForwardRank, (file: ActivityFile, day: number): ActivityFile => {
  const configs = file.tables.kfForwardRankConfigRef ?? [];
  // Days count from 1. With 3 configurations, day 1 selects index 0, day 3 index 2, and day 4
  // index 0 again.
  const today = (day - 1) % configs.length;
  // Exactly one row gets 1 and the others 0. The rows are copied, so the file passed in keeps its
  // own values.
  const turned = configs.map((config, index) => ({ ...config, activityRankOpen: Number(index === today) }));
  return { ...file, tables: { ...file.tables, kfForwardRankConfigRef: turned } };
});

const activeRows = (rows: RowReader) => rowsOfConfig(rows, activeForwardConfig(rows(kfForwardRankConfigRef)));

interface Log {
  readonly playerName: string;
  readonly serverId: number;
  readonly reward: ReturnType<typeof itemVO>[];
}
/** Latest prizes won on the prize wheel. Shared by all servers whose players compete with each other. */
const wheelLogs = defineRoundState('forwardRankLogs', () => ({ drawn: [] as Log[] }), defineAreaState);

const infoOf = ({ count: totalCount, taken: processIds }: Goals<number>) => ({ totalCount, processIds });

/**
 * Both rankings get empty bands, because `forward.owes` works out the rewards for ranks from the
 * places that `boardOf` assigns. `steps` and `wheelSteps` read their progress from the rankings
 * and need no counting of their own, whereas `spent` is raised by hand when items are spent.
 */
const forward = activity(ForwardRank, {
  ranking: ranking({ across: true, pace: USUAL_SCORE, bands: () => [] }),
  luck: ranking({ across: true, pace: USUAL_LUCK, bands: () => [] }),
  steps: goals({
    rows: (rows) => activeRows(rows).steps,
    now: ({ round }): number => forward.whole(round).ranking.score,
  }),
  wheelSteps: goals({
    rows: (rows) => activeRows(rows).wheelSteps,
    now: ({ round }): number => forward.whole(round).luck.score,
  }),
  paid: goals({
    rows: (rows) => activeRows(rows).payments,
    counts: paidVipExp,
    tell: (own) => own.round.player.tell(CmdCode.ForwardRankPayBc, { info: infoOf(own) }),
  }),
  spent: goals({
    rows: (rows) => activeRows(rows).expenses,
    tell: (own) => own.round.player.tell(CmdCode.ForwardRankCostItemBc, { info: infoOf(own) }),
  }),
  offers: packs({
    rows: (rows) => activeRows(rows).offers,
    isOpen: ({ vipLevel }, { round }) => vipLevel <= round.player.record.vipLevel,
  }),
  flashSale: packs({ rows: (rows) => activeRows(rows).flashSales }),
  benefit: packs({
    rows: (rows) => activeRows(rows).tiers,
    // At most one tier is open at a time: the one derived from the counts so far, if the player's
    // VIP level is high enough for it. Tiers are compared by identity, so both sides must come
    // from the same row objects.
    isOpen: (tier, own) =>
      currentDiscountTier(own.rows, own.countOf) === tier && tier.vipLevel <= own.round.player.record.vipLevel,
  }),
  // The player's own latest prizes, oldest first.
  drawn: () => ({ last: [] as Log[] }),
  /** By id of an item that brings points: how many the player has spent and not got back, and how many were scored. */
  used: () => ({}) as Record<number, { spent: number; scored: number }>,
});
type Forward = RoundOf<typeof forward>;

/** Ranking as sent to the client. Players whose score is too low for any free rank are left out. */
function boardOf(player: Player, board: Ranking, places: ReturnType<typeof activeRows>['places']) {
  const rows = board.list();
  // The result has one rank for each score, in the same order, so that `ranks[index]` belongs to
  // `rows[index]` below.
  const ranks = assignRanks(
    rows.map(({ playerScore }) => Number(playerScore)),
    places,
  );
  const infos = rows.flatMap(({ playerId, playerName, playerPersonality, playerScore, serverId }, index) =>
    ranks[index]! > 0 ? [{ rank: ranks[index]!, playerId, playerName, playerPersonality, playerScore, serverId }] : [],
  );
  // A player without a rank gets -1, but `myScore` still reports the score gained so far.
  const myRank = infos.find(({ playerId }) => playerId === player.id)?.rank ?? -1;
  return { infos, myRankInfo: { myRank, myScore: board.score } };
}

const scoreRanking = ({ player, ranking: board, rows }: Forward) => boardOf(player, board, activeRows(rows).places);
const wheelRanking = ({ player, luck, rows }: Forward) => boardOf(player, luck, activeRows(rows).wheelPlaces);

/** Rewards for the player's ranks in the contest and on the prize wheel, mailed when the activity ends. */
forward.owes((run): Goods[] => {
  const { places, wheelPlaces } = activeRows(run.rows);
  // The order matters: the first rank belongs to the contest's places, the second to the wheel's.
  const [own, lucky] = [scoreRanking(run), wheelRanking(run)].map(({ myRankInfo }) => myRankInfo.myRank);
  return [findRankBand(places, own!), findRankBand(wheelPlaces, lucky!)].flatMap((band) =>
    resolveGoods(band?.reward ?? ''),
  );
});

/**
 * Updates how many of a score item the player has spent, and returns how many of them weren't scored before. Refunded
 * items are scored only once. Otherwise players could learn the same skill and reset the partner again and again.
 */
function addUsed({ used }: Forward, item: number, count: number): number {
  const own = (used[item] ??= { spent: 0, scored: 0 });
  // Stops at 0, so a refund of items that weren't counted here leaves no debt that would swallow
  // later spending.
  own.spent = Math.max(0, own.spent + count);
  // Spending 3 gives spent 3, scored 3 and returns 3. A refund of 3 gives spent 0 and returns 0.
  // Spending 3 again returns 0, and 5 more give spent 8 and return 5. `scored` never falls.
  const added = Math.max(0, own.spent - own.scored);
  own.scored += added;
  return added;
}

forward.hears('spent', (run, count, item) => {
  const config = activeForwardConfig(run.rows(kfForwardRankConfigRef));
  if (!config) return;
  // Comes before the score check, because the cost item counts towards the `spent` goals whether
  // or not it brings points.
  if (item === config.costItem) run.spent.add(count);
  const score = parseScoreItems(config).find(({ id }) => id === item)?.score ?? 0;
  const added = score > 0 ? addUsed(run, item, count) : 0;
  // Items without points, and refunded items spent again, end here without a message to the
  // client.
  if (added === 0) return;
  run.ranking.add(score * added);
  // Sent after the score is added, so that goals and ranks in the message include it.
  run.player.tell(CmdCode.ForwardRankScoreBc, { info: infoOf(run.steps), ...scoreRanking(run) });
});

/** Adds prizes to the prize wheel's log, and sends the log to all online players who take part in the contest. */
function logPrizes(player: Player, run: Forward, won: readonly { readonly reward: string }[]): Log[] {
  // Reads the log shared by the competing servers, so the prizes stored below appear for players
  // of all of them.
  const own = wheelLogs(player, run);
  const { nickname: playerName, serverId } = player.record;
  const news = won.map(({ reward }) => ({ playerName, serverId, reward: resolveGoods(reward).map(itemVO) }));
  // New prizes go to the end, and the oldest drop out once there are more than 30.
  own.drawn = [...own.drawn, ...news].slice(-MAX_LOG_ENTRIES);
  for (const other of player.world.online())
    if (forward.runs(other).some(({ activityId }) => activityId === run.activityId))
      other.tell(CmdCode.ForwardRankServerRecordBc, { serverRecords: own.drawn });
  // Returns just the new entries, which the caller appends to the player's own list.
  return news;
}

export const requestHandlers: Handlers = {
  [CmdCode.ForwardRankInfo]: forward.always((player, _, run) => ({
    lotteryInfo: infoOf(run.wheelSteps),
    costInfo: infoOf(run.spent),
    payInfo: infoOf(run.paid),
    scoreInfo: infoOf(run.steps),
    specialBuyInfo: countList(run.offers.bought, 'buyCount'),
    flashSaleInfo: countList(run.flashSale.bought, 'buyCount'),
    benefitBuyInfo: countList(run.benefit.bought, 'buyCount'),
    playerRecords: run.drawn.last,
    serverRecords: wheelLogs(player, run).drawn,
  })),
  [CmdCode.ForwardRank]: forward.always((_, __, run) => scoreRanking(run)),
  [CmdCode.ForwardRankLotteryRank]: forward.always((_, __, run) => wheelRanking(run)),
  [CmdCode.ForwardRankLottery]: forward.play((player, { type }, run) => {
    const config = activeForwardConfig(run.rows(kfForwardRankConfigRef));
    // Refuses an unknown kind of turn before anything is paid or drawn.
    if (!config || !(type in DynamicLotteryTimes)) throw new Refusal('一次转一回或十回');
    const isTen = type === DynamicLotteryTimes.TEN_TIMES;
    const times = isTen ? 10 : 1;
    // Payment comes first: if it throws, no prize is drawn and no luck or log entry is added.
    deduct(player, resolveGoods(isTen ? config.tenLotteryCost : config.oneLotteryCost));
    const won = draw(activeRows(run.rows).wheel, times);
    // Each single turn counts: with a `lotteryScore` of 5, ten turns add 50. `processInfo` below
    // already includes them.
    run.luck.add(times * config.lotteryScore);
    run.drawn.last = [...run.drawn.last, ...logPrizes(player, run, won)].slice(-MAX_LOG_ENTRIES);
    return {
      processInfo: infoOf(run.wheelSteps),
      playerRecords: run.drawn.last,
      reward: grant(
        player,
        won.flatMap(({ reward }) => resolveGoods(reward)),
      ),
      refIds: won.map(({ refId }) => refId),
    };
  }),
  [CmdCode.ForwardRankLotteryProcessReward]: forward.always((_, { refId }, own) => claim(own.wheelSteps, refId)),
  [CmdCode.ForwardRankScoreProcessReward]: forward.always((_, { refId }, own) => claim(own.steps, refId)),
  [CmdCode.ForwardRankAccPayReward]: forward.always((_, { refId }, own) => claim(own.paid, refId)),
  [CmdCode.ForwardRankAccCostReward]: forward.always((_, { refId }, own) => claim(own.spent, refId)),
  [CmdCode.ForwardRankSpecialBuy]: forward.play((_, { refId }, { offers }) => sell(offers, refId)),
  [CmdCode.ForwardRankFlashSale]: forward.play((_, { refId }, { flashSale }) => sell(flashSale, refId)),
  [CmdCode.ForwardRankBenefitBuy]: forward.play((_, { refId }, { benefit }) => sell(benefit, refId)),
};

export function start(world: World): void {
  world.events.on('refunded', (player, item, count) => {
    // The count is negative, so `addUsed` adds no points and its result can be ignored. Items that
    // this run never counted are skipped, which avoids creating entries for them.
    for (const run of forward.runs(player)) if (item in run.used) addUsed(run, item, -count);
  });
}

/**
 * `reward` is evaluated before `processInfo`, so the answer already lists the goal as claimed.
 * Swapping the two would send the state from before the claim.
 */
const claim = (own: Goals<number>, refId: number) => ({ reward: own.claim(refId), processInfo: infoOf(own) });

/**
 * What `sell` needs from a shop, so that `offers`, `flashSale` and `benefit` can share it.
 */
interface Shop {
  buy(refId: number): ReturnType<typeof grant>;
  countOf(refId: number): number;
}
/**
 * Buys first and counts afterwards, so `buyCount` includes this purchase.
 */
const sell = (shop: Shop, refId: number) => ({
  reward: shop.buy(refId),
  buyInfo: { refId, buyCount: shop.countOf(refId) },
});

/** Each bot turns the prize wheel every 12 hours, so that players see new prizes in the log. */
defineBotHabit('forwardRank', 12 * HOUR, (neighbour, _, random) => {
  // Bots only fill the log: this turn costs nothing, grants nothing and doesn't raise the bot's
  // luck.
  const [run] = forward.runs(neighbour);
  if (run?.isOngoing) logPrizes(neighbour, run, draw(activeRows(run.rows).wheel, 1, { random }));
});
