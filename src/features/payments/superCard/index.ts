import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { NavigationActions } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { SuperCardCtrl } from './badges';
import { WeeklyCardProxy } from './WeeklyCardProxy';

const { privilegeWeeklyCard, LifelongPrivilege, WeeklyCard } = eOpenRefId;

const ways: NavigationActions = Object.fromEntries(
  [privilegeWeeklyCard, LifelongPrivilege, WeeklyCard].map((data) => [
    data,
    () => ViewMgr.it.push('RechargeCardView', { data }),
  ]),
);

/** Shop for privileges in game features, the weekly card, and the lifelong privilege (a title and a portrait). */
export const superCardFeature: Feature = {
  proxies: [WeeklyCardProxy],
  ways,
  badges: [SuperCardCtrl],
  login: {
    [CmdCode.WeeklyCardInfo]: {
      when: () => OpenMgr.checkOpenId(WeeklyCard),
      fnId: WeeklyCard,
      send: () => WeeklyCardProxy.re.sendWeeklyCardInfo(),
    },
  },
  after: {
    [CmdCode.WeeklyCardDailyReward]: showAnswerReward,
  },
};
