import { table } from '#data/ref/table';
import { talentTaskRef } from '#features/partners/talentRecruit/tables';

/** Tasks about recruiting and training partners, in an activity of limited time */
export const dyTalentTaskRef = table('talentTaskRef', 'id', { ...talentTaskRef.columns, nextTask: 'parent' });

/** Reward boxes of the partner task activity, with the number of task points that open each box */
export const dyActiveRewardRef = table('activeRewardRef', 'activeRewardRefId', {
  activeRewardRefId: 'int',
  needActive: 'reward',
  reward: 'reward',
});
