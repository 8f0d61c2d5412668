import { addWelfareTab, eWelfareType } from '#features/activities/welfare/welfareTabs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { limitActivityCtrl } from './badges';
import { DyLimitTimeActivityProxy } from './DyLimitTimeActivityProxy';

const { limitActivity } = eOpenRefId;

/** Activities that each reward one kind of progress, such as login days or growth of income. */
export const limitRewardFeature: Feature = {
  proxies: [DyLimitTimeActivityProxy],
  ways: { [limitActivity]: () => ViewMgr.it.push('WelfareDialog', [eWelfareType.limitReward]) },
  badges: [limitActivityCtrl],
  after: { [CmdCode.DyLimitRewardActivityReward]: showAnswerReward },
  plug() {
    addWelfareTab({
      type: eWelfareType.limitReward,
      title: () => Language.p837,
      isOpen: () =>
        OpenMgr.checkOpenId(limitActivity) &&
        MainCityIconCustomChecker.isShowIcon({ refId: limitActivity }) &&
        DyLimitTimeActivityProxy.re.checkIsShowUI(),
      view: 'DyLimitTimeActivityDialog',
      args: ['WelfareDialog'],
      badge: limitActivityCtrl,
      help: [72],
    });
  },
};
