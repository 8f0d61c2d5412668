import { table } from '#data/ref/table';
import { talentTaskRef } from '#features/partners/talentRecruit/tables';

/** Tasks of an activity about partners. */
export const dyTalentTaskRef = table('talentTaskRef', 'id', { ...talentTaskRef.columns, nextTask: 'parent' });

/** Reward boxes, with the number of points that open each box. */
export const dyActiveRewardRef = table('activeRewardRef', 'activeRewardRefId', {
  activeRewardRefId: 'int',
  needActive: 'reward',
  reward: 'reward',
});
