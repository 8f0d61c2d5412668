import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { type ActivityFile, cachePerFile } from '#world/kit/activity/files';
import { draw } from '#world/kit/chance';
import { defineWinnerList } from '#world/kit/defineWinnerList';
import { DIAMONDS, deduct, type Goods, grant, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { defineServerBadge } from '#world/kit/redPoints';
import { canDrawEgg, eggBonus, RechargeEggState } from '../RechargeEggRules';
import { rechargeEggCostRef, rechargeEggRef } from '../tables';

const NEST_SIZE = 10;
const MAX_LOGS = 50;
/** Converts payments from yuan to diamonds, because the bonus is a share of the diamonds. */
const DIAMONDS_PER_YUAN = 10;
const { notLottery, isLottery, isRecharge } = RechargeEggState;

/** Eggs are drawn by weight: this number minus the egg's `rate`. Eggs with a high rate are therefore rare. */
const MAX_WEIGHT = 26_000;
const kindsIn = cachePerFile((rows) => rows(rechargeEggRef).map((egg) => ({ ...egg, weight: MAX_WEIGHT - egg.rate })));

interface Log {
  readonly playerName: string;
  readonly ballId: number;
}

const newNest = (file: ActivityFile): number[] => draw(kindsIn(file), NEST_SIZE).map(({ refId }) => refId);

const eggs = activity(CmdEnumActivityType.rechargeEgg, {
  state: (_, { file }) => ({
    state: notLottery,
    lotteryCount: 0,
    curBallIds: newNest(file),
    changeCount: 0,
    curBallId: 0,
    rewardNum: 0,
  }),
});
type Run = RoundOf<typeof eggs>;

const eggBadge = defineServerBadge(CmdRedPointType.DyRechargeEgg, (player) =>
  eggs.runs(player).some(({ file, state }) => state.state === isRecharge || canDrawEgg(state, file.info.extend ?? '')),
);

const logs = defineWinnerList<Log>('eggs', {
  most: MAX_LOGS,
  looksOn: (player) => eggs.runs(player).length > 0,
  tell: (player, log) => player.tell(CmdCode.DyRechargeEggLotteryBc, { log }),
});
const tell = (run: Run, ballId: number): void => logs.add(run, { playerName: run.player.record.nickname, ballId });

/** Bonus that the player has paid for and can claim. */
function bonusIn({ file, state: { curBallId, rewardNum, state } }: Run): Goods[] {
  const rate = kindsIn(file).find(({ refId }) => refId === curBallId)?.rate ?? 0;
  return state === isRecharge ? [{ id: DIAMONDS, count: eggBonus(rewardNum, rate) }] : [];
}
eggs.owes(bonusIn);

export const requestHandlers: Handlers = {
  [CmdCode.DyRechargeEggInfo]: eggs.always((_, __, run) => ({
    ...run.state,
    activityId: run.activityId,
    lotteryLog: [...logs.of(run)],
  })),
  [CmdCode.DyRechargeEggLottery]: eggs.play((player, _, run) => {
    const { file, state } = run;
    const left = [...state.curBallIds.entries()].filter(([, id]) => id > 0);
    const [drawn] = draw(left, 1);
    if (!canDrawEgg(state, file.info.extend ?? '') || !drawn) throw new Refusal('现在不能抽彩蛋');
    const [ballIndex, curBallId] = drawn;
    state.curBallIds[ballIndex] = 0;
    Object.assign(state, { curBallId, lotteryCount: state.lotteryCount + 1, state: isLottery });
    eggBadge.tell(player);
    tell(run, curBallId);
    return { ballIndex };
  }),
  [CmdCode.DyRechargeEggChange]: eggs.play((player, _, { file, state, rows }) => {
    const change = rows(rechargeEggCostRef)[state.changeCount];
    if (!change || state.state === isRecharge) throw new Refusal('现在不能换窝');
    deduct(player, resolveGoods(change.cost));
    const { changeCount } = state;
    const curBallIds = newNest(file);
    Object.assign(state, {
      curBallIds,
      changeCount: changeCount + 1,
      curBallId: 0,
      lotteryCount: 0,
      state: notLottery,
    });
    eggBadge.tell(player);
    return { curBallIds };
  }),
  [CmdCode.DyRechargeEggTake]: eggs.always((player, _, run) => {
    const { state } = run;
    const bonus = bonusIn(run);
    if (bonus.length === 0) throw new Refusal('现在没有可以领的钻石');
    Object.assign(state, { curBallId: 0, rewardNum: 0, state: notLottery });
    eggBadge.tell(player);
    return { curBallIds: state.curBallIds, reward: grant(player, bonus) };
  }),
};

eggs.hears('charge', ({ player, state }, price) => {
  if (state.state !== isLottery) return;
  Object.assign(state, { state: isRecharge, rewardNum: price * DIAMONDS_PER_YUAN });
  player.tell(CmdCode.DyRechargeEggRechargeBc, { rewardNum: state.rewardNum });
  eggBadge.tell(player);
});

defineBotHabit('eggs', 6 * HOUR, (neighbour, _, random) => {
  const [run] = eggs.runs(neighbour);
  const [egg] = run ? draw(kindsIn(run.file), 1, { random }) : [];
  if (run && egg) tell(run, egg.refId);
});
