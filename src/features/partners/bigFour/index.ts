import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { addContestPage } from '#features/contests/rankContest/contestPages';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { bigFourCtrl } from './badges';

/** Special partners that players get in exchange for tokens. */
export const bigFourFeature: Feature = {
  ways: {
    [eOpenRefId.bigFour2]: 'BigFourPage',
    [eOpenRefId.bigFour]: () => ViewMgr.it.push('BigFourView', [1]),
    [eOpenRefId.bigFour1]: () => ViewMgr.it.push('BigFourView', [2]),
  },
  badges: Object.values(bigFourCtrl),
  plug() {
    addContestPage({
      order: 4,
      title: () => Language.w261,
      isOpen: () => OpenMgr.checkOpenId(eOpenRefId.bigFour2),
      view: 'BigFourTab',
      badge: { path: () => RPPathMgr.prePath(eOpenRefId.bigFour2) },
      counters: () => [eCURRENCY_INITIAL_TYPE.BIG_FOUR_2, eCURRENCY_INITIAL_TYPE.BIG_FOUR_1],
    });
  },
};
