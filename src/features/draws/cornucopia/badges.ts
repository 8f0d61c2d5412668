import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { badges } from '#data/redpoint/badges';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { CornucopiaProxy } from './CornucopiaProxy';

/** Badge of the treasure pot. Lit while the pot holds diamonds to take out, and each day until its view is opened. */
export const cornucopiaCtrl = badges({
  fnId: eOpenRefId.Cornucopia,
  on: [DynamicActivityNames.ACTIVITY_KNOWN, CmdCode.PlayerAppendInfoSave],
  lights: {
    '': () => {
      const pot = CornucopiaProxy.re.records.get();
      if (!pot?.isKnown) return false;
      const isOngoing = DynamicActivityProxy.re.activityIsOpenAndGoing(pot.activity.activityId);
      if (pot.diamond > 0) return isOngoing || pot.isBuy;
      return isOngoing && CommonProxy.re.getIsDayFirst(CommonName.Cornucopia);
    },
  },
});
