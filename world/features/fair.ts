import { stateAt } from '#features/activity/ActivityRules';
import { stepState } from '#features/activity/StepRules';
import { discounted, FAIR_TOKEN, loginStateOf, shopPeriodAt } from '#features/fair/CyclicityRules';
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
} from '#features/fair/tables';
import { CyclicityType, DynamicActivityState } from '#framework/enums/activities';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRedPointType, CmdTaskType, TaskState } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, dayIn, isOngoing, type Run, rowsOf } from '../kit/activities';
import { dice, draw } from '../kit/chance';
import { countList } from '../kit/counts';
import { attachmentOf, goodsOf, grant, itemVO, owned, take } from '../kit/goods';
import { vipExpFor } from '../kit/products';
import { type Board, boardOf } from '../kit/ranks';
import { badge } from '../kit/redPoints';
import { rivalScore } from '../kit/rivals';
import { sells } from '../kit/sellers';
import { noProgress, type Progress, TaskBoard, taskOf } from '../kit/tasks';
import type { Player } from '../Player';
import type { World } from '../world';
import { write } from './email';

interface Fair {
  /** Days on which she came, and the last one. */
  loginDays: number;
  lastDay: number;
  readonly loginReward: number[];
  /** How often she drew. */
  draws: number;
  readonly progressReward: number[];
  readonly rankReward: number[];
  readonly tasks: Progress;
  /** The goods that she was shown last, and those of them that she has. */
  shop: { period: number; refreshes: number; bought: number[] };
  buyInvestment: boolean;
  readonly investmentReward: number[];
  chargeVipExp: number;
  readonly chargeReward: number[];
  readonly collected: Record<number, number>;
  /** Pages that she has looked at. */
  readonly seen: number[];
}

const STANDS = 6;
const DRAWS_A_DAY = 5;
const MOST_TOKENS = 99;
const { summon } = CyclicityType;

const fair = activity(
  CmdEnumActivityType.CyclicityActivity,
  (): Fair => ({
    ...{ loginDays: 0, lastDay: 0, loginReward: [], draws: 0, progressReward: [], rankReward: [] },
    ...{ tasks: noProgress(), shop: { period: -1, refreshes: 0, bought: [] }, buyInvestment: false },
    ...{ investmentReward: [], chargeVipExp: 0, chargeReward: [], collected: {}, seen: [] },
  }),
);
type FairRun = Run<Fair>;

const phaseOf = ({ world: { clock } }: Player, run: FairRun): DynamicActivityState => stateAt(run, clock.now()).state;
const settingOf = ({ file }: FairRun, name: 'activityLogo' | 'buttonIcon1' | 'buttonIcon3' | 'giftIcon'): string =>
  file.info[name] ?? '';

// Tasks

const tasks = rowsOf('fair', cyclicityActivityTaskRef).map((row) =>
  taskOf(CmdTaskType.dailyType, { ...row, id: row.refId }),
);
const board = new TaskBoard(
  (player) => fair.runs(player)[0]?.state.tasks ?? noProgress(),
  tasks,
  (player) => {
    player.tell(CmdCode.CyclicityActivityTaskUpdateBc, { task: tasksOf(player) });
    fairBadge.tell(player);
  },
);
const tasksOf = (player: Player) =>
  board.list(player, [CmdTaskType.dailyType]).map(({ taskRefId, state, progress }) => ({ taskRefId, state, progress }));

// The shop

const shopOf = ({ startTime, file }: FairRun) => ({ startTime, buttonIcon2: file.info.buttonIcon2 ?? '' });

/** What stands there follows from when it came, and how often she had it changed. */
function goodsIn({ activityId, rows, state: { shop } }: FairRun, player: Player) {
  const random = dice('fair', activityId, player.id, shop.period, shop.refreshes);
  return draw(rows(cyclicityActivityShopRef), STANDS, { without: (row, won) => won.includes(row), random });
}

const standsOf = (player: Player, run: FairRun) =>
  goodsIn(run, player).map(({ refId }) => ({ refId, buy: run.state.shop.bought.includes(refId) }));

/** New goods, if their time has come. */
function renew({ world }: Player, run: FairRun): void {
  const period = shopPeriodAt(shopOf(run), Math.min(world.clock.now(), run.endTime - 1));
  if (run.state.shop.period !== period) run.state.shop = { period, refreshes: 0, bought: [] };
}

/** Marks goods of the shop as hers. */
function sold(player: Player, run: FairRun, refId: number) {
  const { bought } = run.state.shop;
  const isThere = goodsIn(run, player).some((goods) => goods.refId === refId) && !bought.includes(refId);
  if (isThere) bought.push(refId);
  return isThere;
}

// The ranking

const ranking = (run: FairRun): Board =>
  boardOf(
    (player) => (player.isNeighbour ? rivalScore(player, DRAWS_A_DAY, run) : (fair.runs(player)[0]?.state.draws ?? 0)),
    run.rows(cyclicityActivityRankRef).filter(({ type }) => type === summon),
  );

// What is paid once

interface Step {
  readonly refId: number;
  readonly goal: number;
  readonly reward: string;
}
interface Paid {
  readonly steps: readonly Step[];
  readonly now: number;
  readonly taken: number[];
}

const progressOf = ({ rows, state }: FairRun): Paid => ({
  steps: rows(cyclicityActivityProgressRef).map((row) => ({ ...row, goal: row.progress })),
  now: state.draws,
  taken: state.progressReward,
});
const chargeOf = ({ rows, state }: FairRun): Paid => ({
  steps: rows(cyclicityActivityChargeRef).map((row) => ({ ...row, goal: row.vipExp })),
  now: state.chargeVipExp,
  taken: state.chargeReward,
});
const planOf = (player: Player, run: FairRun): Paid => ({
  steps: run.rows(cyclicityActivityInvestmentRef).map((row) => ({ ...row, goal: row.refId })),
  now: run.state.buyInvestment ? dayIn(player, run) : 0,
  taken: run.state.investmentReward,
});

const isReady = ({ steps, now, taken }: Paid): boolean => steps.some((step) => stepState(step, now, taken) === 'ready');

function claim(player: Player, { steps, now, taken }: Paid, refId: number) {
  const step = steps.find((one) => one.refId === refId);
  if (!step || stepState(step, now, taken) !== 'ready') throw new Refusal('这份礼物现在不能领取');
  taken.push(refId);
  fairBadge.tell(player);
  return grant(player, goodsOf(step.reward));
}

// What calls for her

const fairBadge = badge(CmdRedPointType.CyclicityActivityRed, (player) => {
  const [run] = fair.runs(player);
  if (!run) return false;
  const { state, rows } = run;
  const today = dayIn(player, run);
  const phase = phaseOf(player, run);
  return {
    loginRed: rows(cyclicityActivityLoginRef).some(({ days }) => loginStateOf(days, { ...state, today }) === 'ready'),
    taskRed: tasksOf(player).some((task) => task.state === TaskState.Achieved),
    summonRed: isReady(progressOf(run)),
    rankRed:
      phase === DynamicActivityState.rewarding &&
      !state.rankReward.includes(summon) &&
      ranking(run).reward(player).length > 0,
    chargeRed: isReady(chargeOf(run)),
    investmentRed:
      phase === DynamicActivityState.ongoing &&
      (isReady(planOf(player, run)) || !state.seen.includes(CyclicityType.investment)),
    collectRed: rows(cyclicityActivityCollectRef).some(
      ({ refId, count, cost }) =>
        (state.collected[refId] ?? 0) < count && goodsOf(cost).every((part) => owned(player, part.id) >= part.count),
    ),
  };
});

function infoOf(player: Player, run: FairRun) {
  const { activityId, state } = run;
  return {
    ...state,
    activityId,
    progress: state.draws,
    rankReward: state.rankReward.map((type) => ({ type, rankReward: true })),
    shopItem: standsOf(player, run),
    task: tasksOf(player),
    redPoint: state.seen.map((type) => ({ type, value: 1 })),
    collectInfo: countList(state.collected, 'count'),
  };
}

export const handlers: Handlers = {
  [CmdCode.CyclicityActivityInfo]: fair.always((player, _, run) => {
    renew(player, run);
    return infoOf(player, run);
  }),
  [CmdCode.CyclicityActivityTakeLoginReward]: fair.always((player, { days, lost }, run) => {
    const { state } = run;
    const row = run.rows(cyclicityActivityLoginRef).find((one) => one.days === days);
    const now = row && loginStateOf(days, { ...state, today: dayIn(player, run) });
    if (now !== (lost ? 'missed' : 'ready')) throw new Refusal('这一天的礼物现在不能领');
    if (lost) {
      take(player, goodsOf(settingOf(run, 'giftIcon')).slice(0, 1));
      state.loginDays++;
    }
    state.loginReward.push(days);
    fairBadge.tell(player);
    return { loginDays: state.loginDays, loginReward: state.loginReward, reward: grant(player, goodsOf(row!.reward)) };
  }),
  [CmdCode.CyclicityActivitySummon]: fair.play((player, { count }, run) => {
    if (count !== 1 && count !== 10) throw new Refusal('一次抽一回或十回');
    take(player, [{ id: FAIR_TOKEN, count: count * Number(settingOf(run, 'buttonIcon1')) }]);
    run.state.draws += count;
    const won = draw(run.rows(cyclicityActivitySummonRef), count);
    const reward = grant(
      player,
      won.flatMap((prize) => goodsOf(prize.reward)),
    );
    fairBadge.tell(player);
    return { reward, progress: run.state.draws };
  }),
  [CmdCode.CyclicityActivityBuyItem]: fair.play((player, { count }, run) => {
    if (!(Number.isInteger(count) && count >= 1 && count <= MOST_TOKENS)) throw new Refusal('没有这么多金券');
    take(player, goodsOf(settingOf(run, 'activityLogo'), count).slice(0, 1));
    grant(player, [{ id: FAIR_TOKEN, count }]);
    return {};
  }),
  [CmdCode.CyclicityActivityTakeProgressReward]: fair.always((player, { refId }, run) => {
    const reward = claim(player, progressOf(run), refId);
    return { progressReward: run.state.progressReward, reward };
  }),
  [CmdCode.CyclicityActivityRank]: fair.always((player, { type }, run) => {
    if (type !== summon) throw new Refusal('没有这个榜单');
    const ranks = ranking(run);
    return { rankInfos: ranks.list(player), myRank: ranks.own(player) };
  }),
  [CmdCode.CyclicityActivityTakeRankReward]: fair.award((player, { type }, run) => {
    const { rankReward } = run.state;
    const goods = type === summon && !rankReward.includes(type) ? ranking(run).reward(player) : [];
    if (goods.length === 0) throw new Refusal('没有可以领的榜单奖励');
    rankReward.push(type);
    fairBadge.tell(player);
    return { type, reward: grant(player, goods) };
  }),
  [CmdCode.CyclicityActivityTakeTaskReward]: fair.always((player, { refId }) => {
    const goods = board.claim(player, refId);
    return { task: tasksOf(player).find(({ taskRefId }) => taskRefId === refId), reward: goods.map(itemVO) };
  }),
  [CmdCode.CyclicityActivityShopBuy]: fair.play((player, { refId }, run) => {
    const goods = goodsIn(run, player).find((one) => one.refId === refId);
    if (!goods || goods.productId > 0 || run.state.shop.bought.includes(refId)) throw new Refusal('这件商品已经下架了');
    const [price] = goodsOf(goods.price);
    take(player, [{ id: price!.id, count: discounted(price!.count, goods.discount) }]);
    sold(player, run, refId);
    return { shopItem: { refId, buy: true }, reward: grant(player, goodsOf(goods.reward)) };
  }),
  [CmdCode.CyclicityActivityShopRefresh]: fair.play((player, { cost }, run) => {
    renew(player, run);
    if (cost) {
      take(player, goodsOf(settingOf(run, 'buttonIcon3')));
      const { period, refreshes } = run.state.shop;
      run.state.shop = { period, refreshes: refreshes + 1, bought: [] };
    }
    return { shopItem: standsOf(player, run) };
  }),
  [CmdCode.CyclicityActivityTakeInvestmentReward]: fair.play((player, { refId }, run) => {
    const reward = claim(player, planOf(player, run), refId);
    return { investmentReward: run.state.investmentReward, reward };
  }),
  [CmdCode.CyclicityActivityTakeChargeReward]: fair.always((player, { refId }, run) => {
    const reward = claim(player, chargeOf(run), refId);
    return { chargeReward: run.state.chargeReward, reward };
  }),
  [CmdCode.CyclicityActivityCollectExchange]: fair.always((player, { refId, count }, { rows, state }) => {
    const row = rows(cyclicityActivityCollectRef).find((one) => one.refId === refId);
    const before = state.collected[refId] ?? 0;
    if (!row || !(Number.isInteger(count) && count >= 1 && before + count <= row.count))
      throw new Refusal('换不了这么多');
    take(player, goodsOf(row.cost, count));
    state.collected[refId] = before + count;
    const reward = grant(player, goodsOf(row.reward, count));
    fairBadge.tell(player);
    return { collectInfo: { refId, count: before + count }, reward };
  }),
  [CmdCode.CyclicityActivityRedPointUpdate]: fair.always((player, { type }, { state }) => {
    if (type in CyclicityType && !state.seen.includes(type)) state.seen.push(type);
    fairBadge.tell(player);
    return {};
  }),
};

/** She is here on this day of the fair. */
function come(player: Player): void {
  for (const run of fair.runs(player)) {
    const today = player.world.clock.dayOf();
    if (run.state.lastDay === today || !isOngoing(player, run)) continue;
    run.state.lastDay = today;
    run.state.loginDays++;
  }
}

export function start(world: World): void {
  const goodsFor = (productId: number) =>
    rowsOf('fair', cyclicityActivityShopRef).find((row) => row.productId === productId);
  const constant = (name: string): string =>
    rowsOf('fair', cyclicityActivityConstantRef).find(({ refId }) => refId === name)?.value ?? '';
  const isOpen = (player: Player, isFree: (run: FairRun) => boolean): boolean =>
    fair.runs(player).some((run) => isOngoing(player, run) && isFree(run));

  sells(CmdPayType.CyclicityActivityType, {
    check: (player, { productId }) =>
      isOpen(player, (run) =>
        standsOf(player, run).some(({ refId, buy }) => !buy && refId === goodsFor(productId)?.refId),
      ),
    deliver(player, { productId }) {
      const { refId, reward } = goodsFor(productId)!;
      const [run] = fair.runs(player);
      const isShown = run ? sold(player, run, refId) : false;
      player.tell(CmdCode.CyclicityActivityBuyBc, {
        ...(isShown && { shopItem: { refId, buy: true } }),
        reward: grant(player, goodsOf(reward)),
      });
    },
  });

  sells(CmdPayType.CyclicityActivityInvestmentType, {
    check: (player, { productId }) =>
      productId === Number(constant('InvestmentProductId')) && isOpen(player, ({ state }) => !state.buyInvestment),
    deliver(player) {
      const [run] = fair.runs(player);
      const isInTime = run && isOngoing(player, run) && !run.state.buyInvestment;
      if (isInTime) run.state.buyInvestment = true;
      // Paid for too late, it brings everything at once.
      const missed = isInTime
        ? []
        : rowsOf('fair', cyclicityActivityInvestmentRef).flatMap(({ reward }) => goodsOf(reward));
      const reward = grant(player, [...goodsOf(constant('InvestmentReward')), ...missed]);
      player.tell(CmdCode.CyclicityActivityTakeInvestmentBuyBc, { reward });
      fairBadge.tell(player);
    },
  });

  // The plan was paid for: what it still owes comes by mail.
  fair.ended((player, { buyInvestment, investmentReward }, { rows, title }) => {
    const days = rows(cyclicityActivityInvestmentRef).filter(({ refId }) => !investmentReward.includes(refId));
    const owed = attachmentOf(days.flatMap(({ reward }) => goodsOf(reward)));
    if (buyInvestment && owed) write(player, 1, title, '集市收摊了，还没领的分红都装进这封信里了。', owed);
  });

  world.events.on('entered', come);
  world.clock.each('day', () => {
    for (const player of world.online()) {
      come(player);
      const [run] = fair.runs(player);
      if (run) player.tell(CmdCode.CyclicityActivityInfoBc, { info: infoOf(player, run) });
      fairBadge.tell(player);
    }
  });
  world.events.on('happened', (player, what, count, subject) => {
    if (player.isNeighbour || !isOpen(player, () => true)) return;
    board.move(player, what, count, subject);
    if (what !== 'charge') return;
    const { state } = fair.runs(player)[0]!;
    state.chargeVipExp += vipExpFor(count);
    player.tell(CmdCode.CyclicityActivityChargeUpdateBc, { chargeVipExp: state.chargeVipExp });
    fairBadge.tell(player);
  });
}
