import { showRecruitTaskReward } from '#features/partners/talentRecruit/showRecruitTaskReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { dyTalentTaskCtrl, recruitPageTaskCtrl } from './badges';
import { DyTalentTaskActivityProxy } from './DyTalentTaskActivityProxy';

export const talentTaskFeature: Feature = {
  proxies: [DyTalentTaskActivityProxy],
  badges: [dyTalentTaskCtrl, recruitPageTaskCtrl],
  after: {
    [CmdCode.DynamicTaskReward]: ({ type, reward }) =>
      type === CmdTaskType.dynamicTalentType && showRecruitTaskReward(reward),
  },
};
