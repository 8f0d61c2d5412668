import { personalCtrl } from '#data/player/personalCtrl';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { identityCtrlFn } from './badges';
import { IdentityProxy } from './IdentityProxy';
import { IdentityInfoView } from './view/IdentityInfoView';
import { IdentityPreView } from './view/IdentityPreView';

export const identityFeature: Feature = {
  proxies: [IdentityProxy],
  ways: {
    [eOpenRefId.player]: IdentityInfoView,
    [eOpenRefId.industryLevel]: IdentityPreView,
    [eOpenRefId.industryDayReward]: IdentityPreView,
  },
  badges: [identityCtrlFn, personalCtrl],
};
