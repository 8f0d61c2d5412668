import { hasFreePack as hasFree } from '#features/activities/activity/goodsRows';
import { normalizeGift } from '#features/activities/activity/RowRules';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { HarvestContest } from './FarmActivityProxy';

/**
 * Whether the tasks and packs of the harvest contest are closed. They close when players can start to claim rank
 * rewards.
 */
export const isOver = ({ activity }: HarvestContest): boolean => TimerUtils.serverTime >= activity.awardStartTime;

export const hasFinishedTask = (contest: HarvestContest): boolean =>
  !isOver(contest) && contest.task.isReady(contest.goals);

export const hasFreeHarvestPack = (contest: HarvestContest): boolean =>
  !isOver(contest) && hasFree(contest.packs.map(normalizeGift), { count: contest.gifts.of });
