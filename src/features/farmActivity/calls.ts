import { GlobalData } from '#data/player/GlobalData';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { HarvestContest } from './FarmActivityProxy';
import { giftOf, taskOf } from './FarmActivityRules';

/** Tasks and gifts end before the places are paid. */
export const isOver = ({ activity }: HarvestContest): boolean => TimerUtils.serverTime >= activity.awardStartTime;

export const hasTask = (contest: HarvestContest): boolean =>
  !isOver(contest) && contest.task.isReady(contest.goals.map(taskOf));

/** One is there for the taking. */
export const hasGift = (contest: HarvestContest): boolean =>
  !isOver(contest) &&
  contest.packs
    .map(giftOf)
    .some(
      ({ refId, most, price, productId, vipExp }) =>
        productId <= 0 && !price && contest.gifts.of(refId) < most && vipExp <= GlobalData.player.cumulativeChargeDaily,
    );
