import type { ActionGoal } from '#data/ref/countedActions';
import { areShopsFull } from '#features/business/building/world/buildings';
import { CmdCode } from '#protocol/codes';
import { CmdEasyPassBuyType, CmdEnumActivityType, CmdPayType, CmdRankType, CmdTaskType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type StatefulRound } from '#world/kit/activity/activity';
import type { RowReader } from '#world/kit/activity/files';
import { packs } from '#world/kit/activity/packs';
import { runningRounds } from '#world/kit/activity/rounds';
import { tasks } from '#world/kit/activity/tasks';
import { countList } from '#world/kit/counts';
import { deduct, type Goods, grant, mergeGoods, ownedCount, resolveGoods } from '#world/kit/goods';
import { defineRankingBoard } from '#world/kit/ranks';
import { botScore } from '#world/kit/rivals';
import { registerSeller, type Sale } from '#world/kit/sellers';
import type { TaskRow } from '#world/kit/tasks';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { hasUnclaimedAdvancedReward, hasUnclaimedBaseReward, PASS_EXP, passLevelFromExp } from '../EasyPassRules';
import {
  easyPassDailyTaskRef,
  easyPassExchangeRef,
  easyPassLevelRewardRef,
  easyPassTypeRef,
  easyPassWeeklyTaskRef,
} from '../tables';

const { dynamicEasyPassDaily, dynamicEasyPassWeekly } = CmdTaskType;

interface Pass {
  isBought: boolean;
  /** Levels whose rewards the player has claimed: `base` for the basic rewards, `plus` for the advanced rewards. */
  readonly base: number[];
  readonly plus: number[];
}

interface DesignRow {
  readonly refId: number;
  readonly finishCondition: ActionGoal;
  readonly reward: number;
}
const taskOf = (type: CmdTaskType, { refId, finishCondition, reward }: DesignRow): TaskRow => ({
  id: refId,
  type,
  what: finishCondition.type,
  goal: finishCondition.target,
  rewards: [{ id: PASS_EXP, count: reward }],
  isOver: type === dynamicEasyPassDaily && finishCondition.type === 'hire' ? areShopsFull : undefined,
});

const pass = activity(CmdEnumActivityType.EasyPassActivity, {
  state: (): Pass => ({ isBought: false, base: [], plus: [] }),
  tasks: tasks({
    rows: (rows) => [
      ...rows(easyPassDailyTaskRef).map((row) => taskOf(dynamicEasyPassDaily, row)),
      ...rows(easyPassWeeklyTaskRef).map((row) => taskOf(dynamicEasyPassWeekly, row)),
    ],
    renews: { [dynamicEasyPassDaily]: 'day', [dynamicEasyPassWeekly]: 'week' },
  }),
  exchange: packs({
    rows: (rows) =>
      rows(easyPassExchangeRef).map(({ sort, reward, cost, count }) => ({
        refId: sort,
        reward,
        price: cost,
        most: count,
      })),
  }),
});

const passProgressOf = (player: Player, run: StatefulRound<Pass>) =>
  passLevelFromExp(ownedCount(player, PASS_EXP), run.rows(easyPassLevelRewardRef));
const takenLevelsOf = ({ base, plus }: Pass) => ({ receivedBaseReward: base, receivedAdvancedReward: plus });

/** Returns the unclaimed rewards of the wanted levels, and marks these rewards as claimed. */
function collectRewards(run: StatefulRound<Pass>, isWanted: (level: number) => boolean): Goods[] {
  const { state, rows } = run;
  return rows(easyPassLevelRewardRef)
    .filter(({ level }) => isWanted(level))
    .flatMap((row) => {
      const [hasBase, hasPlus] = [
        hasUnclaimedBaseReward(row, state),
        state.isBought && hasUnclaimedAdvancedReward(row, state),
      ];
      if (hasBase) state.base.push(row.level);
      if (hasPlus) state.plus.push(row.level);
      return [...resolveGoods(hasBase ? row.baseReward : ''), ...resolveGoods(hasPlus ? row.advancedReward : '')];
    });
}

pass.owes((run) => {
  const { level: most } = passProgressOf(run.player, run);
  return collectRewards(run, (level) => level <= most);
});

/**
 * Pass experience per day from which the scores of bots (simulated players) are calculated. Players gain this much by
 * completing half of the daily tasks.
 */
const BOT_BASE_EXP = 60;

/** Total pass experience of a player in this season. For bots, returns a simulated value. */
function totalExp(player: Player): number {
  const [run] = runningRounds(player, CmdEnumActivityType.EasyPassActivity);
  if (!run) return 0;
  return player.isNeighbour ? botScore(player, BOT_BASE_EXP, run) : ownedCount(player, PASS_EXP);
}
const board = defineRankingBoard(CmdRankType.easyPassRank, totalExp);

export const requestHandlers: Handlers = {
  [CmdCode.DynamicEasyPassInfo]: pass.always((player, _, run) => ({
    ...passProgressOf(player, run),
    ...takenLevelsOf(run.state),
    buyAdvancedReward: run.state.isBought,
    exchangeInfos: countList(run.exchange.bought, 'exchangeCount'),
  })),
  [CmdCode.DynamicEasyPassTakeLevelReward]: pass.always((player, { level: wanted }, run) => {
    const { level: most } = passProgressOf(player, run);
    const goods = collectRewards(run, (level) => level <= most && (!wanted || level === wanted));
    if (goods.length === 0) throw new Refusal('现在没有可以领的奖励');
    return { ...takenLevelsOf(run.state), reward: grant(player, mergeGoods(goods)) };
  }),
  [CmdCode.DynamicEasyPassBuyLevel]: pass.play((player, { addLevel }, run) => {
    const { level } = passProgressOf(player, run);
    const levels = run.rows(easyPassLevelRewardRef);
    const isPossible = Number.isInteger(addLevel) && addLevel >= 1 && level + addLevel <= levels.length;
    if (!run.state.isBought || !isPossible) throw new Refusal('现在不能买等级');
    deduct(player, resolveGoods(run.rows(easyPassTypeRef)[0]!.levelCost, addLevel));
    const passed = levels.slice(level - 1, level - 1 + addLevel);
    grant(player, [{ id: PASS_EXP, count: passed.reduce((sum, { needExp }) => sum + needExp, 0) }]);
    const goods = collectRewards(run, (one) => one > level && one <= level + addLevel);
    return { level: level + addLevel, ...takenLevelsOf(run.state), reward: grant(player, mergeGoods(goods)) };
  }),
  [CmdCode.DynamicEasyPassExchange]: pass.always((_, { refId, count }, { exchange }) => ({
    reward: exchange.buy(refId, count),
    exchangeInfos: countList(exchange.bought, 'exchangeCount'),
  })),
  [CmdCode.DynamicEasyPassRankListInfo]: pass.always((player, { index, pageSize }) => {
    const all = board.list(player);
    const size = pageSize > 0 ? pageSize : all.length;
    return {
      myRank: board.own(player),
      rankInfos: all.slice((index - 1) * size, index * size),
      totalSize: all.length,
    };
  }),
};

const findSeasonType = (rows: RowReader, product: number) =>
  rows(easyPassTypeRef).find(({ productId }) => productId === product);

/**
 * Grants the reward for buying a pass, and unlocks the pass of the current season. If the payment arrives between two
 * seasons, the player only gets the reward.
 */
function deliverPass(player: Player, { productId }: Sale): void {
  const [run] = pass.runs(player);
  const season = pass.season((rows) => !!findSeasonType(rows, productId), player)!;
  const reward = grant(player, resolveGoods(findSeasonType(season, productId)!.reward));
  if (run) run.state.isBought = true;
  const type = CmdEasyPassBuyType.EasyPassAdvancedType;
  player.tell(CmdCode.DynamicEasyPassBuyBc, { activityId: run?.activityId ?? '', type, reward });
}

registerSeller(CmdPayType.dynamicEasyPassAdvanced, {
  find: ({ productId }) => pass.season((rows) => !!findSeasonType(rows, productId)),
  check: (player, { productId }) =>
    pass.runs(player).some(({ state, rows, endTime }) => {
      const isOnSale = !state.isBought && endTime > player.world.clock.now();
      return isOnSale && rows(easyPassTypeRef)[0]?.productId === productId;
    }),
  deliver: deliverPass,
});

export function start(world: World): void {
  world.events.on('gained', (player, id) => {
    if (id !== PASS_EXP) return;
    for (const run of pass.runs(player)) player.tell(CmdCode.DynamicEasyPassExpChangeBc, passProgressOf(player, run));
  });
}
