import { GlobalData } from '#data/player/GlobalData';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { offlineIncome } from './OffLineUtil';

/** Dialog after login with the income that the shops earned while the player was offline. */
export const offlineFeature: Feature = {
  ways: { [eOpenRefId.offLine]: 'OffLineMainDialog' },
  popups: {
    offLine() {
      const isDue = GlobalData.player.timeAway > 0 && OpenMgr.checkOpenId(eOpenRefId.offLine);
      if (isDue && offlineIncome() > 0) ViewMgr.it.push('OffLineMainDialog');
    },
  },
};
