import type { ActionName } from '#data/ref/countedActions';
import { totalIncome } from '#features/business/building/world/buildings';
import { PET_FOOD } from '#features/partners/pet/PetRules';
import { eCURRENCY_INITIAL_TYPE as items } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DAY } from '#world/Clock';
import type { Handlers } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { goals } from '#world/kit/activity/goals';
import { DIAMONDS } from '#world/kit/goods';
import { dailyGrowthOf } from '#world/kit/measures';
import { highestPower, powerOfAllPartners } from '#world/kit/partners';
import { defineRankingBoard } from '#world/kit/ranks';
import { exhaustedActions } from '#world/kit/recordAction';
import { botScore } from '#world/kit/rivals';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { LIMIT_REWARD_RANK_TYPES, LimitTimeActivityTypeEnum } from '../LimitRewardRules';
import { dyLimitRewardActivityGiftRef, dyLimitRewardActivityTypeRef } from '../tables';

const WOOD = 200110;
const kinds = LimitTimeActivityTypeEnum;
const { POWER, MAKEMAONEY } = kinds;

/** Actions counted by limited-time activities, by type. The missing types measure growth of power or income. */
export const COUNTED_ACTIONS: Readonly<Record<number, readonly [what: ActionName, subject?: number]>> = {
  [kinds.DIAMOND]: ['spent', DIAMONDS],
  [kinds.BROKEN_JADE]: ['spent', items.GOLD],
  [kinds.LOVE]: ['soulmateNearer'],
  [kinds.WISH_COUNT]: ['wish'],
  [kinds.TRAVEL]: ['spent', items.EDGE],
  [kinds.LOGIN_DAY]: ['login'],
  [kinds.CARD_COST]: ['spent', items.INJECTION_CARD],
  [kinds.QINBAOZHI]: ['spent', items.INFOMATION],
  [kinds.JUNSHANHUI]: ['cityFriendLevel'],
  [kinds.YINBIXIAOHAO]: ['spent', items.SILVER_COIN],
  [kinds.SHANGZHANCISHU]: ['spent', items.STALL_STRENGTH],
  [kinds.FARM]: ['plant'],
  [kinds.GLOBAL_TALENT_BUY_STRENGTH]: ['cityGiftsBought'],
  [kinds.LIMIT_REWARD_TALENT_RECRUIT]: ['recruit'],
  [kinds.LIMIT_REWARD_COST_PET_EXP]: ['spent', PET_FOOD],
  [kinds.LIMIT_REWARD_COST_WOOD]: ['spent', WOOD],
};

const limited = activity(CmdEnumActivityType.DyLimitRewardActivity, {
  /** The player's power and income when the activity began, to measure their growth. */
  before: (player) => ({ power: highestPower(player), income: totalIncome(player) }),
  goals: goals({
    rows: (rows) =>
      rows(dyLimitRewardActivityGiftRef).map(({ giftRefId: refId, target: goal, reward }) => ({ refId, goal, reward })),
  }),
});
type Limited = RoundOf<typeof limited>;

const kindOf = ({ rows }: Limited): number => rows(dyLimitRewardActivityTypeRef)[0]?.refId ?? 0;

/** Growth of the partners' power or of the shops' income since the activity began. */
function growthSinceStart(player: Player, run: Limited): number {
  const { power, income } = run.before;
  if (kindOf(run) === POWER) return Math.floor(highestPower(player) - power);
  return kindOf(run) === MAKEMAONEY ? Math.floor(totalIncome(player) - income) : 0;
}

function infoOf(run: Limited) {
  const { count: progress, taken: receivedGiftRefId } = run.goals;
  const before = { [POWER]: run.before.power, [MAKEMAONEY]: run.before.income }[kindOf(run)];
  const extInfo = before === undefined ? '' : `${Math.floor(before) + progress}`;
  return { progress, receivedGiftRefId, extInfo };
}

/**
 * Whether all shops are fully upgraded and staffed. Their income can hardly grow then, so all income goals count as
 * reached.
 */
const areShopsComplete = (player: Player, run: Limited): boolean =>
  kindOf(run) === MAKEMAONEY && !!exhaustedActions.get('levelUp')?.(player) && !!exhaustedActions.get('hire')?.(player);

const reachedGrowth = (player: Player, run: Limited): number =>
  Math.max(growthSinceStart(player, run), areShopsComplete(player, run) ? lastGoal(run) : 0);

/**
 * Updates the player's progress after an action, and notifies the client. Progress never decreases, even if the
 * player's power or income drops.
 */
function updateProgress(player: Player, what: ActionName, times: number, subject: number): void {
  if (player.isNeighbour) return;
  for (const run of limited.runs(player)) {
    const [deed, about = subject] = COUNTED_ACTIONS[kindOf(run)] ?? [];
    const done = deed === what && about === subject ? times : 0;
    const more = deed ? done : reachedGrowth(player, run) - run.goals.count;
    if (!run.isOngoing || more <= 0) continue;
    run.goals.add(more);
    player.tell(CmdCode.DyLimitRewardActivityUpdateBc, { activityId: run.activityId, info: infoOf(run) });
  }
}

/** Progress needed for the last reward of a limited-time activity. */
const lastGoal = ({ rows }: Limited): number =>
  Math.max(0, ...rows(dyLimitRewardActivityGiftRef).map(({ target }) => target));

function scoreOfNeighbour(neighbour: Player, run: Limited): number {
  if (kindOf(run) === POWER) return botScore(neighbour, powerOfAllPartners(neighbour) * dailyGrowthOf(neighbour), run);
  if (kindOf(run) === MAKEMAONEY) return botScore(neighbour, totalIncome(neighbour) * dailyGrowthOf(neighbour), run);
  if (kindOf(run) !== kinds.LOGIN_DAY)
    return botScore(neighbour, (lastGoal(run) * DAY) / (run.endTime - run.startTime), run);
  const days = Math.ceil((Math.min(neighbour.world.clock.now(), run.endTime) - run.startTime) / DAY);
  return Math.min(days, 1 + botScore(neighbour, 1, run));
}

for (const [id, rank] of Object.entries(LIMIT_REWARD_RANK_TYPES)) {
  const kind = Number(id);
  defineRankingBoard(rank, (player) => {
    const run = limited.runs(player).find((one) => kindOf(one) === kind);
    if (!run) return 0;
    if (player.isNeighbour) return scoreOfNeighbour(player, run);
    return areShopsComplete(player, run) ? growthSinceStart(player, run) : run.goals.count;
  });
}

export const requestHandlers: Handlers = {
  [CmdCode.DyLimitRewardActivityInfo]: limited.always((_, __, run) => ({ info: infoOf(run) })),
  [CmdCode.DyLimitRewardActivityReward]: limited.always((_, { refId }, own) => ({
    reward: own.goals.claim(refId || undefined),
    refId: own.goals.taken,
  })),
};

export function start(world: World): void {
  world.events.on('happened', updateProgress);
  world.events.on('spent', (player, item, times) => updateProgress(player, 'spent', times, item));
}
