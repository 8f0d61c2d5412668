import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, TreasureCostType } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { goals } from '#world/kit/activity/goals';
import { prizePool } from '#world/kit/activity/prizePool';
import { draw } from '#world/kit/chance';
import { constantText } from '#world/kit/constants';
import { defineWinnerList } from '#world/kit/defineWinnerList';
import { deduct, type Goods, grant, itemVO, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { MAX_TICKETS_PER_PURCHASE, treasureDailyRewardRef, treasureRef, treasureRewardRef } from '../tables';

const TICKET = 100053;
const MAX_WINS = 6;
const { FreeTreasure, OnceTreasure, TenTreasure } = TreasureCostType;

const wheel = activity(CmdEnumActivityType.Treasure, {
  pool: prizePool({
    rows: (rows) => rows(treasureRewardRef).map((row) => ({ ...row, refId: row.index, most: row.specialTimes })),
    free: { every: 8 * HOUR },
  }),
  draws: goals({
    rows: (rows) => rows(treasureDailyRewardRef).map((row) => ({ ...row, goal: row.number })),
    daily: true,
  }),
  state: () => ({ animateOpen: true, looksOn: false }),
});
type Run = RoundOf<typeof wheel>;

interface Win {
  readonly playerName: string;
  readonly goods: Goods;
}
const wins = defineWinnerList<Win>('treasures', {
  most: MAX_WINS,
  looksOn: (player) => wheel.runs(player).some(({ state }) => state.looksOn),
  tell: (player, won) => player.tell(CmdCode.DynamicTreasureShowBc, { showInfo: [winOf(won)] }),
});
const winOf = ({ playerName, goods }: Win) => ({
  playerName,
  reward: itemVO(goods),
});
const addWin = (run: Run, reward: string): void =>
  wins.add(run, { playerName: run.player.record.nickname, goods: resolveGoods(reward)[0]! });

const costOf = ({ rows }: Run, isTen: boolean): Goods[] => {
  const costs = rows(treasureRef).find(({ refId }) => refId === 1);
  return resolveGoods((isTen ? costs?.tenCost : costs?.onceCost) ?? '').slice(0, 1);
};

export const requestHandlers: Handlers = {
  [CmdCode.DynamicTreasureInfo]: wheel.always((_, __, run) => ({
    nextFreeTime: run.pool.freeAt,
    showInfo: wins.of(run).map(winOf),
    countDaily: run.draws.count,
    rewardList: run.draws.taken,
    animateOpen: run.state.animateOpen,
    indexInfo: run
      .rows(treasureRewardRef)
      .filter(({ specialTimes }) => specialTimes > 0)
      .map(({ index, specialTimes }) => ({ index, count: specialTimes - run.pool.countOf(index) })),
  })),
  [CmdCode.DynamicTreasure]: wheel.play((player, { costType }, run) => {
    if (![FreeTreasure, OnceTreasure, TenTreasure].includes(costType)) throw new Refusal('一次转一回或十回');
    const times = costType === TenTreasure ? 10 : 1;
    const won = run.pool.draw(times, () => {
      if (costType !== FreeTreasure) deduct(player, costOf(run, times > 1));
      else if (!run.pool.useFree()) throw new Refusal('免费的机会还没有到');
    });
    run.draws.add(times);
    for (const { reward, most } of won) if (most > 0 || times === 1) addWin(run, reward);
    return {
      index: won[0]!.index,
      reward: grant(
        player,
        won.flatMap(({ reward }) => resolveGoods(reward)),
      ),
    };
  }),
  [CmdCode.DynamicTreasureBuy]: wheel.play((player, { count }) => {
    if (!(Number.isInteger(count) && count >= 1 && count <= MAX_TICKETS_PER_PURCHASE))
      throw new Refusal('没有这么多寻宝签');
    deduct(player, resolveGoods(constantText('treasureBuyCost'), count).slice(0, 1));
    grant(player, [{ id: TICKET, count }]);
    return {};
  }),
  [CmdCode.DynamicTreasureDailyReward]: wheel.always((_, { refId }, { draws }) => ({
    refId,
    reward: draws.claim(refId),
  })),
  [CmdCode.DynamicTreasureAnimateButton]: wheel.always((_, { open }, { state }) => {
    state.animateOpen = open;
    return { open };
  }),
  [CmdCode.DynamicTreasureEnter]: wheel.always((_, __, { state }) => {
    state.looksOn = true;
    return {};
  }),
  [CmdCode.DynamicTreasureExit]: (player) => {
    for (const { state } of wheel.runs(player)) state.looksOn = false;
    return {};
  },
};

defineBotHabit('treasures', 12 * HOUR, (neighbour, _, random) => {
  const [run] = wheel.runs(neighbour);
  const [won] = run ? draw(run.rows(treasureRewardRef), 1, { random }) : [];
  if (run && won) addWin(run, won.reward);
});
