import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { interactTargetCtrlFn } from './badges';
import { InteractTargetMgr } from './InteractTargetMgr';

const { interactTarget } = eOpenRefId;

/** Goals with rewards for players from level 30 on, grouped into stages. */
export const interactTargetFeature: Feature = {
  ways: { [interactTarget]: 'InteractTargetView' },
  badges: [interactTargetCtrlFn],
  plug() {
    MainCityIconCustomChecker.add({ [interactTarget]: () => InteractTargetMgr.it.isShowIcon });
  },
};
