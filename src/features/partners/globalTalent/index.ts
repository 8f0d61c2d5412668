import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { giftResultHandlers } from './after';
import { globalTalentCtrl } from './badges';
import { GlobalTalentProxy } from './GlobalTalentProxy';

/** Four cities in which the player befriends people and soulmates with gifts. */
export const globalTalentFeature: Feature = {
  proxies: [GlobalTalentProxy],
  ways: {
    [eOpenRefId.globalTalent]: 'GlobalTalentView',
    [eOpenRefId.GlobalTalentAuto]: eOpenRefId.globalTalent,
    [eOpenRefId.GlobalTalentDouble]: eOpenRefId.globalTalent,
  },
  badges: [globalTalentCtrl],
  login: {
    [CmdCode.GlobalTalentCityList]: { send: () => GlobalTalentProxy.re.sendGlobalTalentCityList() },
    [CmdCode.GlobalTalentList]: { send: () => GlobalTalentProxy.re.sendGlobalTalentList() },
  },
  after: giftResultHandlers,
};
