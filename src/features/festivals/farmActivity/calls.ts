import { hasFreePack as hasFree } from '#features/activities/activity/goodsRows';
import { normalizeGift } from '#features/activities/activity/RowRules';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { HarvestContest } from './FarmActivityProxy';

/** Whether the harvest contest is over: the player can still claim the rank reward, but no tasks or packs. */
export const isHarvestContestOver = ({ activity }: HarvestContest): boolean =>
  TimerUtils.serverTime >= activity.awardStartTime;

export const hasClaimableHarvestTask = (contest: HarvestContest): boolean =>
  !isHarvestContestOver(contest) && contest.task.isReady(contest.goals);

export const hasFreeHarvestPack = (contest: HarvestContest): boolean =>
  !isHarvestContestOver(contest) && hasFree(contest.packs.map(normalizeGift), { count: contest.gifts.of });
