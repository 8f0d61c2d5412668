import { table } from '#data/ref/table';
import { talentTaskRef } from '#features/partners/talentRecruit/tables';

/** The tasks that an activity around partners brings. */
export const dyTalentTaskRef = table('talentTaskRef', 'id', { ...talentTaskRef.columns, nextTask: 'parent' });

/** The boxes that their points open. */
export const dyActiveRewardRef = table('activeRewardRef', 'activeRewardRefId', {
  activeRewardRefId: 'int',
  needActive: 'reward',
  reward: 'reward',
});
