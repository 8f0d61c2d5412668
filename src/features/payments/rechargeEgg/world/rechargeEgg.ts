import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RunOf } from '#world/kit/activity/activity';
import { type ActivityFile, perFile } from '#world/kit/activity/files';
import { draw } from '#world/kit/chance';
import { DIAMONDS, type Goods, goodsOf, grant, take } from '#world/kit/goods';
import { habit } from '#world/kit/habits';
import { badge } from '#world/kit/redPoints';
import { rememberTogether } from '#world/kit/remember';
import type { Player } from '#world/Player';
import { bonusOf, canDraw, RechargeEggState } from '../RechargeEggRules';
import { rechargeEggCostRef, rechargeEggRef } from '../tables';

const NEST = 10;
const LOGS = 50;
/** What is paid counts as the diamonds that it buys. */
const DIAMONDS_FOR_ONE = 10;
const { notLottery, isLottery, isRecharge } = RechargeEggState;

/** The more an egg brings, the rarer it is. */
const RAREST = 26_000;
const kindsIn = perFile((rows) => rows(rechargeEggRef).map((egg) => ({ ...egg, weight: RAREST - egg.rate })));

interface Log {
  readonly playerName: string;
  readonly ballId: number;
}

const logs = rememberTogether('eggs', (): { drawn: Log[] } => ({ drawn: [] }));
const newNest = (file: ActivityFile): number[] => draw(kindsIn(file), NEST).map(({ refId }) => refId);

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

const eggBadge = badge(CmdRedPointType.DyRechargeEgg, (player) =>
  eggs.runs(player).some(({ file, state }) => state.state === isRecharge || canDraw(state, file.info.extend ?? '')),
);

/** Everybody who looks on reads of it. */
function tell(player: Player, ballId: number): void {
  const log = { playerName: player.record.nickname, ballId };
  const own = logs(player);
  own.drawn = [...own.drawn, log].slice(-LOGS);
  for (const other of player.world.online())
    if (other.record.serverId === player.record.serverId && eggs.runs(other).length > 0)
      other.tell(CmdCode.DyRechargeEggLotteryBc, { log });
}

/** What she paid for, and can take. */
function bonusIn({ file, state: { curBallId, rewardNum, state } }: RunOf<typeof eggs>): Goods[] {
  const rate = kindsIn(file).find(({ refId }) => refId === curBallId)?.rate ?? 0;
  return state === isRecharge ? [{ id: DIAMONDS, count: bonusOf(rewardNum, rate) }] : [];
}
eggs.owes(bonusIn);

export const handlers: Handlers = {
  [CmdCode.DyRechargeEggInfo]: eggs.always((player, _, { activityId, state }) => ({
    ...state,
    activityId,
    lotteryLog: logs(player).drawn,
  })),
  [CmdCode.DyRechargeEggLottery]: eggs.play((player, _, { file, state }) => {
    const left = [...state.curBallIds.entries()].filter(([, id]) => id > 0);
    const [drawn] = draw(left, 1);
    if (!canDraw(state, file.info.extend ?? '') || !drawn) throw new Refusal('现在不能抽彩蛋');
    const [ballIndex, curBallId] = drawn;
    state.curBallIds[ballIndex] = 0;
    Object.assign(state, { curBallId, lotteryCount: state.lotteryCount + 1, state: isLottery });
    eggBadge.tell(player);
    tell(player, curBallId);
    return { ballIndex };
  }),
  [CmdCode.DyRechargeEggChange]: eggs.play((player, _, { file, state, rows }) => {
    const change = rows(rechargeEggCostRef)[state.changeCount];
    if (!change || state.state === isRecharge) throw new Refusal('现在不能换窝');
    take(player, goodsOf(change.cost));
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
  Object.assign(state, { state: isRecharge, rewardNum: price * DIAMONDS_FOR_ONE });
  player.tell(CmdCode.DyRechargeEggRechargeBc, { rewardNum: state.rewardNum });
  eggBadge.tell(player);
});

habit('eggs', 6 * HOUR, (neighbour, _, random) => {
  const [run] = eggs.runs(neighbour);
  const [egg] = run ? draw(kindsIn(run.file), 1, { random }) : [];
  if (egg) tell(neighbour, egg.refId);
});
