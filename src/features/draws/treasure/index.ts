import { addWelfareTab, eWelfareType } from '#features/activities/welfare/welfareTabs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { dynamicTreasureCtrl } from './badges';
import { DynamicTreasureProxy } from './DynamicTreasureProxy';

const { DIAMONDS, TREASURE } = eCURRENCY_INITIAL_TYPE;

/** Lottery wheel with twelve prizes, and daily rewards for the number of draws. */
export const treasureFeature: Feature = {
  proxies: [DynamicTreasureProxy],
  ways: { [eOpenRefId.DynamicTreasure]: () => ViewMgr.it.push('WelfareDialog', [eWelfareType.DynamicTreasure]) },
  badges: [dynamicTreasureCtrl],
  plug() {
    addWelfareTab({
      type: eWelfareType.DynamicTreasure,
      title: () => Language.treasureTab,
      isOpen: () => OpenMgr.checkOpenId(eOpenRefId.DynamicTreasure) && DynamicTreasureProxy.re.records.ids.length > 0,
      view: 'DynamicTreasureView',
      badge: dynamicTreasureCtrl,
      help: [eSystemType.probability156],
      counters: [DIAMONDS, TREASURE],
    });
  },
};
