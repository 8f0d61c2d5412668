import { LimitTimeActivityTypeEnum, RANK_OF_KIND } from '#features/limitReward/LimitRewardRules';
import { dyLimitRewardActivityGiftRef, dyLimitRewardActivityTypeRef } from '#features/limitReward/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DAY } from '../Clock';
import type { Handlers } from '../handlers';
import { activity, type RunOf } from '../kit/activity/activity';
import { goals } from '../kit/activity/goals';
import { GROWTH } from '../kit/measures';
import { totalPowerOf } from '../kit/partners';
import { ranks } from '../kit/ranks';
import { rivalScore } from '../kit/rivals';
import type { Player } from '../Player';
import type { World } from '../world';
import { totalIncome } from './buildings';

const { LOGIN_DAY, POWER, MAKEMAONEY } = LimitTimeActivityTypeEnum;

const limited = activity(CmdEnumActivityType.DyLimitRewardActivity, {
  /** What she had when it began, where growth counts. */
  before: (player) => ({ power: totalPowerOf(player), income: totalIncome(player) }),
  goals: goals({
    rows: (rows) =>
      rows(dyLimitRewardActivityGiftRef).map(({ giftRefId: refId, target: goal, reward }) => ({ refId, goal, reward })),
  }),
});
type Limited = RunOf<typeof limited>;

const kindOf = ({ rows }: Limited): number => rows(dyLimitRewardActivityTypeRef)[0]?.refId ?? 0;

/** How partners or shops grew. */
function growth(player: Player, run: Limited): number {
  const { power, income } = run.before;
  if (kindOf(run) === POWER) return Math.floor(totalPowerOf(player) - power);
  return kindOf(run) === MAKEMAONEY ? Math.floor(totalIncome(player) - income) : 0;
}

function infoOf(run: Limited) {
  const { count: progress, taken: receivedGiftRefId } = run.goals;
  const before = { [POWER]: run.before.power, [MAKEMAONEY]: run.before.income }[kindOf(run)];
  const extInfo = before === undefined ? '' : `${Math.floor(before) + progress}`;
  return { progress, receivedGiftRefId, extInfo };
}

/** Looks how far she came, and tells her of what is new. What she loses again counts, too. */
function count(player: Player, days: number): void {
  for (const run of limited.runs(player)) {
    const more = kindOf(run) === LOGIN_DAY ? days : growth(player, run) - run.goals.count;
    if (!run.isOngoing || more <= 0) continue;
    run.goals.add(more);
    player.tell(CmdCode.DyLimitRewardActivityUpdateBc, { activityId: run.activityId, info: infoOf(run) });
  }
}

function scoreOfNeighbour(neighbour: Player, run: Limited): number {
  if (kindOf(run) === POWER) return rivalScore(neighbour, totalPowerOf(neighbour) * GROWTH, run);
  if (kindOf(run) === MAKEMAONEY) return rivalScore(neighbour, totalIncome(neighbour) * GROWTH, run);
  const days = Math.ceil((Math.min(neighbour.world.clock.now(), run.endTime) - run.startTime) / DAY);
  return Math.min(days, 1 + rivalScore(neighbour, 1, run));
}

for (const kind of [LOGIN_DAY, POWER, MAKEMAONEY]) {
  ranks(RANK_OF_KIND[kind]!, (player) => {
    const run = limited.runs(player).find((one) => kindOf(one) === kind);
    if (!run) return 0;
    return player.isNeighbour ? scoreOfNeighbour(player, run) : run.goals.count;
  });
}

export const handlers: Handlers = {
  [CmdCode.DyLimitRewardActivityInfo]: limited.always((_, __, run) => ({ info: infoOf(run) })),
  [CmdCode.DyLimitRewardActivityReward]: limited.always((_, { refId }, own) => ({
    reward: own.goals.claim(refId || undefined),
    refId: own.goals.taken,
  })),
};

export function start(world: World): void {
  world.events.on('happened', (player, what) => {
    if (!player.isNeighbour) count(player, what === 'login' ? 1 : 0);
  });
}
