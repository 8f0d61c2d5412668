import { showRecruitTaskReward } from '#features/partners/talentRecruit/showRecruitTaskReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { dyTalentTaskCtrl, recruitPageTaskBadges } from './badges';
import { DyTalentTaskActivityProxy } from './DyTalentTaskActivityProxy';

/** Activity with tasks about recruiting and training partners. Their points open reward boxes. */
export const talentTaskFeature: Feature = {
  proxies: [DyTalentTaskActivityProxy],
  badges: [dyTalentTaskCtrl, recruitPageTaskBadges],
  after: {
    [CmdCode.DynamicTaskReward]: ({ type, reward }) =>
      type === CmdTaskType.dynamicTalentType && showRecruitTaskReward(reward),
  },
};
