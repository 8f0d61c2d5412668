import { DyTalentTaskActivityProxy } from '#features/activities/talentTask/DyTalentTaskActivityProxy';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { talentRecruitCtrl, talentRecruitTaskBadges } from './badges';
import { showRecruitResult } from './showRecruitResult';
import { showRecruitTaskReward } from './showRecruitTaskReward';
import { TalentRecruitProxy } from './TalentRecruitProxy';

/** Recruiting of partners in lotteries, with a wish list and tasks for a new player's first week. */
export const talentRecruitFeature: Feature = {
  proxies: [TalentRecruitProxy],
  ways: {
    [eOpenRefId.talentRecruit]: 'TalentRecruitView',
    [eOpenRefId.talentRecruitTask]: () =>
      ViewMgr.it.push(
        DyTalentTaskActivityProxy.re.findFirstOpenActivity() ? 'DyTalentRecruitTaskView' : 'TalentRecruitTaskView',
      ),
    [eOpenRefId.talentRecruitWish]: 'TalentRecruitView',
  },
  badges: [talentRecruitCtrl, talentRecruitTaskBadges],
  login: {
    [CmdCode.WishTreeInfo]: {
      send: () =>
        Promise.all(TalentRecruitProxy.lotteryIds.map((_, type) => TalentRecruitProxy.re.requestLotteryInfo(type))),
    },
    [CmdCode.WishListInfo]: {
      send: () => Promise.all([TalentRecruitProxy.re.requestWishListInfo(), TaskProxy.re.requestTalentTaskInfo()]),
    },
  },
  after: {
    [CmdCode.WishTree]: showRecruitResult,
    [CmdCode.TaskReward]: ({ type, reward }) => type === CmdTaskType.talentType && showRecruitTaskReward(reward),
  },
};
