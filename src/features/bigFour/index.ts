/*
 * Ties the feature's three open ids to its views and hands over its badges; two ids share one view
 * and differ in the number they pass.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { bigFourCtrl } from './badges';

export const bigFourFeature: Feature = {
  ways: {
    [eOpenRefId.bigFour2]: 'BigFourPage',
    [eOpenRefId.bigFour]: () => ViewMgr.it.push('BigFourView', [1]),
    [eOpenRefId.bigFour1]: () => ViewMgr.it.push('BigFourView', [2]),
  },
  badges: Object.values(bigFourCtrl),
};
