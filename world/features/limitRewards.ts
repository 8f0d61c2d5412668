import {
  eLimitRewardState,
  LimitTimeActivityTypeEnum,
  RANK_OF_KIND,
  tierState,
} from '#features/limitReward/LimitRewardRules';
import { dyLimitRewardActivityGiftRef, dyLimitRewardActivityTypeRef } from '#features/limitReward/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DAY } from '../Clock';
import { type Handlers, Refusal } from '../handlers';
import { activity, isOngoing, type Run } from '../kit/activities';
import { goodsOf, grant, joined } from '../kit/goods';
import { totalPowerOf } from '../kit/partners';
import { ranks } from '../kit/ranks';
import { rivalScore } from '../kit/rivals';
import type { Player } from '../Player';
import type { World } from '../world';
import { totalIncome } from './buildings';

interface Counted {
  progress: number;
  taken: number[];
  /** What she had when it began, where growth counts. */
  readonly power: number;
  readonly income: number;
}
type CountedRun = Run<Counted>;

const { LOGIN_DAY, POWER, MAKEMAONEY } = LimitTimeActivityTypeEnum;
/** A day's growth of those who play daily. */
const GROWTH = 0.1;

const limited = activity(
  CmdEnumActivityType.DyLimitRewardActivity,
  (player): Counted => ({ progress: 0, taken: [], power: totalPowerOf(player), income: totalIncome(player) }),
);

const kindOf = ({ rows }: CountedRun): number => rows(dyLimitRewardActivityTypeRef)[0]?.refId ?? 0;

/** How partners or shops grew, as far as they ever came. */
function growth(player: Player, run: CountedRun): number {
  const { power, income } = run.state;
  if (kindOf(run) === POWER) return Math.floor(totalPowerOf(player) - power);
  return kindOf(run) === MAKEMAONEY ? Math.floor(totalIncome(player) - income) : 0;
}

function infoOf(run: CountedRun) {
  const { progress, taken, power, income } = run.state;
  const before = { [POWER]: power, [MAKEMAONEY]: income }[kindOf(run)];
  return {
    progress,
    receivedGiftRefId: taken,
    extInfo: before === undefined ? '' : `${Math.floor(before) + progress}`,
  };
}

/** Looks how far she came, and tells her of what is new. */
function count(player: Player, days = 0): void {
  for (const run of limited.runs(player)) {
    if (!isOngoing(player, run)) continue;
    const { state, activityId } = run;
    const now = kindOf(run) === LOGIN_DAY ? state.progress + days : Math.max(state.progress, growth(player, run));
    if (now === state.progress) continue;
    state.progress = now;
    player.tell(CmdCode.DyLimitRewardActivityUpdateBc, { activityId, info: infoOf(run) });
  }
}

function scoreOfNeighbour(neighbour: Player, run: CountedRun): number {
  if (kindOf(run) === POWER) return rivalScore(neighbour, totalPowerOf(neighbour) * GROWTH, run);
  if (kindOf(run) === MAKEMAONEY) return rivalScore(neighbour, totalIncome(neighbour) * GROWTH, run);
  const days = Math.ceil((Math.min(neighbour.world.clock.now(), run.endTime) - run.startTime) / DAY);
  return Math.min(days, 1 + rivalScore(neighbour, 1, run));
}

for (const kind of [LOGIN_DAY, POWER, MAKEMAONEY]) {
  ranks(RANK_OF_KIND[kind]!, (player) => {
    const run = limited.runs(player).find((one) => kindOf(one) === kind);
    if (!run) return 0;
    return player.isNeighbour ? scoreOfNeighbour(player, run) : run.state.progress;
  });
}

export const handlers: Handlers = {
  [CmdCode.DyLimitRewardActivityInfo]: limited.always((_, __, run) => ({ info: infoOf(run) })),
  [CmdCode.DyLimitRewardActivityReward]: limited.always((player, { refId }, { state, rows }) => {
    const ready = rows(dyLimitRewardActivityGiftRef).filter(
      (row) =>
        (!refId || row.giftRefId === refId) && tierState(row, state.progress, state.taken) === eLimitRewardState.ready,
    );
    if (ready.length === 0) throw new Refusal('还没有可以领取的奖励');
    state.taken.push(...ready.map(({ giftRefId }) => giftRefId));
    return { refId: state.taken, reward: grant(player, joined(ready.flatMap(({ reward }) => goodsOf(reward)))) };
  }),
};

export function start(world: World): void {
  world.events.on('happened', (player, what) => {
    if (!player.isNeighbour) count(player, what === 'login' ? 1 : 0);
  });
}
