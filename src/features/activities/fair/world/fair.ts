import { CyclicityType } from '#framework/enums/activities';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import type { RowReader } from '#world/kit/activity/files';
import { goals, paidVipExp } from '#world/kit/activity/goals';
import { packs } from '#world/kit/activity/packs';
import type { Round } from '#world/kit/activity/parts';
import { ranking } from '#world/kit/activity/ranking';
import { dailyTask, tasks } from '#world/kit/activity/tasks';
import { createSeededRandom, draw } from '#world/kit/chance';
import { countList } from '#world/kit/counts';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { registerSeller } from '#world/kit/sellers';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { discountedPrice, FAIR_TOKEN, loginRewardState, MAX_TOKEN_PURCHASE, shopPeriodAt } from '../CyclicityRules';
import {
  cyclicityActivityChargeRef,
  cyclicityActivityCollectRef,
  cyclicityActivityConstantRef,
  cyclicityActivityInvestmentRef,
  cyclicityActivityLoginRef,
  cyclicityActivityProgressRef,
  cyclicityActivityRankRef,
  cyclicityActivityShopRef,
  cyclicityActivitySummonRef,
  cyclicityActivityTaskRef,
} from '../tables';

interface Fair {
  /**
   * Number of days on which the player logged in, including missed days that the player bought. `lastDay` is the last
   * day that was counted.
   */
  loginDays: number;
  lastDay: number;
  readonly loginReward: number[];
  /**
   * State of the player's shop: index of the current shop period, number of times the player paid for new goods in this
   * period, and ids of the bought goods.
   */
  shop: { period: number; refreshes: number; bought: number[] };
  /** Pages that the player has opened, as `CyclicityType`. */
  readonly seen: number[];
}

const { CyclicityActivity } = CmdEnumActivityType;
const SHOP_SIZE = 6;
const BOT_DRAWS_PER_DAY = 5;
const { summon } = CyclicityType;

const fair = activity(
  CyclicityActivity,
  {
    state: (): Fair => ({
      loginDays: 0,
      lastDay: 0,
      loginReward: [],
      seen: [],
      shop: { period: -1, refreshes: 0, bought: [] },
    }),
    tasks: tasks({
      rows: (rows) => rows(cyclicityActivityTaskRef).map(dailyTask),
      tell: ({ player }, task) => player.tell(CmdCode.CyclicityActivityTaskUpdateBc, { task }),
    }),
    /** Rewards that the player gets for a certain number of lottery draws, in addition to the prizes. */
    draws: goals({
      rows: (rows) => rows(cyclicityActivityProgressRef).map((row) => ({ ...row, goal: row.progress })),
    }),
    ranking: ranking({
      bands: (rows) => rows(cyclicityActivityRankRef).filter(({ type }) => type === summon),
      pace: BOT_DRAWS_PER_DAY,
    }),
    charge: goals({
      rows: (rows) => rows(cyclicityActivityChargeRef).map((row) => ({ ...row, goal: row.vipExp })),
      counts: paidVipExp,
      tell: ({ round: { player }, count: chargeVipExp }) =>
        player.tell(CmdCode.CyclicityActivityChargeUpdateBc, { chargeVipExp }),
    }),
    /** Investment plan: players who have bought the plan get a reward for each day of the fair. */
    plan: goals({
      rows: (rows) => rows(cyclicityActivityInvestmentRef).map((row) => ({ ...row, goal: row.refId })),
      now: ({ counts, round: { day } }) => (Object.keys(counts).length > 0 ? day : 0),
    }),
    collection: packs({
      rows: (rows) => rows(cyclicityActivityCollectRef).map((row) => ({ ...row, price: row.cost, most: row.count })),
    }),
  },
  {
    badge: CmdRedPointType.CyclicityActivityRed,
    lights: ({ charge, collection, day, draws, isOngoing, plan, ranking: board, rows, state, tasks: own }) => ({
      loginRed: claimableGifts({ day, rows, state }).length > 0,
      taskRed: own.calls(),
      summonRed: draws.calls(),
      rankRed: board.calls(),
      chargeRed: charge.calls(),
      investmentRed: plan.calls() || (isOngoing && !state.seen.includes(CyclicityType.investment)),
      collectRed: collection.rows.some((row) => collection.isForSale(row) && collection.isAffordable(row)),
    }),
  },
);
type FairRun = RoundOf<typeof fair>;

/** Sign-in rewards that the player can claim. */
function claimableGifts({ day: today, rows, state }: Pick<Round, 'day' | 'rows'> & { readonly state: Fair }) {
  return rows(cyclicityActivityLoginRef).filter(({ days }) => loginRewardState(days, { ...state, today }) === 'ready');
}
fair.owes((run) => claimableGifts(run).flatMap(({ reward }) => resolveGoods(reward)));

const settingOf = ({ file }: FairRun, name: 'activityLogo' | 'buttonIcon1' | 'buttonIcon3' | 'giftIcon'): string =>
  file.info[name] ?? '';

const shopOf = ({ startTime, file }: FairRun) => ({ startTime, buttonIcon2: file.info.buttonIcon2 ?? '' });

/**
 * Picks random goods for the player's shop. The goods aren't saved: the period and the number of paid renewals seed the
 * random numbers, so that each call returns the same goods.
 */
function shopGoods({ activityId, rows, state: { shop } }: FairRun, player: Player) {
  const random = createSeededRandom('fair', activityId, player.id, shop.period, shop.refreshes);
  return draw(rows(cyclicityActivityShopRef), SHOP_SIZE, { without: (row, won) => won.includes(row), random });
}

const shopItemsOf = (player: Player, run: FairRun) =>
  shopGoods(run, player).map(({ refId }) => ({ refId, buy: run.state.shop.bought.includes(refId) }));

/** Replaces the shop's goods if a new period has begun. */
function renewShop({ world }: Player, run: FairRun): void {
  const period = shopPeriodAt(shopOf(run), Math.min(world.clock.now(), run.endTime - 1));
  if (run.state.shop.period !== period) run.state.shop = { period, refreshes: 0, bought: [] };
}

/** Marks goods as bought. Returns false if the shop doesn't offer these goods or the player has already bought them. */
function markSold(player: Player, run: FairRun, refId: number) {
  const { bought } = run.state.shop;
  const isThere = shopGoods(run, player).some((goods) => goods.refId === refId) && !bought.includes(refId);
  if (isThere) bought.push(refId);
  return isThere;
}

function infoOf(player: Player, run: FairRun) {
  const { activityId, charge, collection, draws, plan, ranking: board, state, tasks: own } = run;
  return {
    ...state,
    activityId,
    progress: draws.count,
    progressReward: draws.taken,
    rankReward: board.isPaid ? [{ type: summon, rankReward: true }] : [],
    chargeVipExp: charge.count,
    chargeReward: charge.taken,
    buyInvestment: plan.count > 0,
    investmentReward: plan.taken,
    shopItem: shopItemsOf(player, run),
    task: own.list(),
    redPoint: state.seen.map((type) => ({ type, value: 1 })),
    collectInfo: countList(collection.bought, 'count'),
  };
}

export const requestHandlers: Handlers = {
  [CmdCode.CyclicityActivityInfo]: fair.always((player, _, run) => {
    renewShop(player, run);
    return infoOf(player, run);
  }),
  [CmdCode.CyclicityActivityTakeLoginReward]: fair.always((player, { days, lost }, run) => {
    const { day: today, state } = run;
    const row = run.rows(cyclicityActivityLoginRef).find((one) => one.days === days);
    const now = row && loginRewardState(days, { ...state, today });
    if (now !== (lost ? 'missed' : 'ready')) throw new Refusal('这一天的礼物现在不能领');
    if (lost) {
      deduct(player, resolveGoods(settingOf(run, 'giftIcon')).slice(0, 1));
      state.loginDays++;
    }
    state.loginReward.push(days);
    return {
      loginDays: state.loginDays,
      loginReward: state.loginReward,
      reward: grant(player, resolveGoods(row!.reward)),
    };
  }),
  [CmdCode.CyclicityActivitySummon]: fair.play((player, { count }, run) => {
    if (count !== 1 && count !== 10) throw new Refusal('一次抽一回或十回');
    deduct(player, [{ id: FAIR_TOKEN, count: count * Number(settingOf(run, 'buttonIcon1')) }]);
    run.draws.add(count);
    run.ranking.add(count);
    const won = draw(run.rows(cyclicityActivitySummonRef), count);
    const reward = grant(
      player,
      won.flatMap((prize) => resolveGoods(prize.reward)),
    );
    return { reward, progress: run.draws.count };
  }),
  [CmdCode.CyclicityActivityBuyItem]: fair.play((player, { count }, run) => {
    if (!(Number.isInteger(count) && count >= 1 && count <= MAX_TOKEN_PURCHASE)) throw new Refusal('没有这么多金券');
    deduct(player, resolveGoods(settingOf(run, 'activityLogo'), count).slice(0, 1));
    grant(player, [{ id: FAIR_TOKEN, count }]);
    return {};
  }),
  [CmdCode.CyclicityActivityTakeProgressReward]: fair.always((_, { refId }, { draws }) => ({
    reward: draws.claim(refId),
    progressReward: draws.taken,
  })),
  [CmdCode.CyclicityActivityRank]: fair.always((_, { type }, own) => {
    if (type !== summon) throw new Refusal('没有这个榜单');
    const myRank = own.ranking.own();
    // Send -1 to players without a rank: for 0 the client shows the claim button.
    return { rankInfos: own.ranking.list(), myRank: { ...myRank, myRank: myRank.myRank || -1 } };
  }),
  [CmdCode.CyclicityActivityTakeRankReward]: fair.award((_, { type }, own) => {
    if (type !== summon) throw new Refusal('没有这个榜单');
    return { type, reward: own.ranking.claim() };
  }),
  [CmdCode.CyclicityActivityTakeTaskReward]: fair.always((_, { refId }, own) => ({
    reward: own.tasks.claim(refId),
    task: own.tasks.infoOf(refId),
  })),
  [CmdCode.CyclicityActivityShopBuy]: fair.play((player, { refId }, run) => {
    const goods = shopGoods(run, player).find((one) => one.refId === refId);
    if (!goods || goods.productId > 0 || run.state.shop.bought.includes(refId)) throw new Refusal('这件商品已经下架了');
    const [price] = resolveGoods(goods.price);
    deduct(player, [{ id: price!.id, count: discountedPrice(price!.count, goods.discount) }]);
    markSold(player, run, refId);
    recordAction(player, 'buy');
    return { shopItem: { refId, buy: true }, reward: grant(player, resolveGoods(goods.reward)) };
  }),
  [CmdCode.CyclicityActivityShopRefresh]: fair.play((player, { cost }, run) => {
    renewShop(player, run);
    if (cost) {
      deduct(player, resolveGoods(settingOf(run, 'buttonIcon3')));
      const { period, refreshes } = run.state.shop;
      run.state.shop = { period, refreshes: refreshes + 1, bought: [] };
    }
    return { shopItem: shopItemsOf(player, run) };
  }),
  [CmdCode.CyclicityActivityTakeInvestmentReward]: fair.always((_, { refId }, { plan }) => ({
    reward: plan.claim(refId),
    investmentReward: plan.taken,
  })),
  [CmdCode.CyclicityActivityTakeChargeReward]: fair.always((_, { refId }, { charge }) => ({
    reward: charge.claim(refId),
    chargeReward: charge.taken,
  })),
  [CmdCode.CyclicityActivityCollectExchange]: fair.always((_, { refId, count }, { collection }) => ({
    reward: collection.buy(refId, count),
    collectInfo: { refId, count: collection.countOf(refId) },
  })),
  [CmdCode.CyclicityActivityRedPointUpdate]: fair.always((_, { type }, { state }) => {
    if (type in CyclicityType && !state.seen.includes(type)) state.seen.push(type);
    return {};
  }),
};

/** Adds today to the player's login days at the fair, unless today was already counted. */
function countLoginDay(player: Player): void {
  for (const run of fair.runs(player)) {
    const today = player.world.clock.dayOf();
    if (run.state.lastDay === today || !run.isOngoing) continue;
    run.state.lastDay = today;
    run.state.loginDays++;
  }
}

const findProductRow = (rows: RowReader, product: number) =>
  rows(cyclicityActivityShopRef).find(({ productId }) => productId === product);
const ongoingRun = (player: Player): FairRun | undefined => fair.runs(player).find(({ isOngoing }) => isOngoing);

registerSeller(CmdPayType.CyclicityActivityType, {
  find: ({ productId }) => fair.season((rows) => !!findProductRow(rows, productId)),
  check(player, { productId }) {
    const run = ongoingRun(player);
    const wanted = run && findProductRow(run.rows, productId);
    return !!wanted && shopItemsOf(player, run).some(({ refId, buy }) => !buy && refId === wanted.refId);
  },
  deliver(player, { productId }) {
    const season = fair.season((rows) => !!findProductRow(rows, productId), player)!;
    const { refId, reward } = findProductRow(season, productId)!;
    const [run] = fair.runs(player);
    const isShown = run ? markSold(player, run, refId) : false;
    player.tell(CmdCode.CyclicityActivityBuyBc, {
      ...(isShown && { shopItem: { refId, buy: true } }),
      reward: grant(player, resolveGoods(reward)),
    });
  },
});

const constantIn = (rows: RowReader, name: string): string =>
  rows(cyclicityActivityConstantRef).find(({ refId }) => refId === name)?.value ?? '';
const sellsPlan =
  (product: number) =>
  (rows: RowReader): boolean =>
    Number(constantIn(rows, 'InvestmentProductId')) === product;
/** Finds the ongoing fair's investment plan, if this product buys it and the player doesn't have it yet. */
function findPlanForSale(player: Player, product: number): FairRun['plan'] | undefined {
  const run = ongoingRun(player);
  return run?.plan.count === 0 && sellsPlan(product)(run.rows) ? run.plan : undefined;
}
registerSeller(CmdPayType.CyclicityActivityInvestmentType, {
  find: ({ productId }) => fair.season(sellsPlan(productId)),
  check: (player, { productId }) => !!findPlanForSale(player, productId),
  deliver(player, { productId }) {
    const rows = fair.season(sellsPlan(productId), player)!;
    const goods = resolveGoods(constantIn(rows, 'InvestmentReward'));
    const plan = findPlanForSale(player, productId);
    if (plan) {
      plan.add(1);
      player.tell(CmdCode.CyclicityActivityTakeInvestmentBuyBc, { reward: grant(player, goods) });
      fair.badge?.tell(player);
      return;
    }
    // The player paid after the play phase, or for the second time: grant the rewards of all days at once. Don't send
    // the message above, because the client would then show the current fair's plan as bought.
    const missed = rows(cyclicityActivityInvestmentRef).flatMap(({ reward }) => resolveGoods(reward));
    player.tell(CmdCode.CyclicityActivityBuyBc, { reward: grant(player, [...goods, ...missed]) });
  },
});

export function start(world: World): void {
  world.events.on('entered', countLoginDay);
  world.clock.each('day', () => {
    for (const player of world.online()) {
      countLoginDay(player);
      const [run] = fair.runs(player);
      if (run) player.tell(CmdCode.CyclicityActivityInfoBc, { info: infoOf(player, run) });
      fair.badge?.tell(player);
    }
  });
}
