import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { kitHooks } from '#kit/hooks';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { afterGifts } from './after';
import { globalTalentCtrl } from './badges';
import { GlobalTalentProxy } from './GlobalTalentProxy';
import { POSTCARDS_A_DAY } from './GlobalTalentRules';

export const globalTalentFeature: Feature = {
  proxies: [GlobalTalentProxy],
  ways: { [eOpenRefId.globalTalent]: 'GlobalTalentView' },
  badges: [globalTalentCtrl],
  login: {
    [CmdCode.GlobalTalentCityList]: { send: () => GlobalTalentProxy.re.sendGlobalTalentCityList() },
    [CmdCode.GlobalTalentList]: { send: () => GlobalTalentProxy.re.sendGlobalTalentList() },
  },
  after: afterGifts,
  plug() {
    const { restoreLimit } = kitHooks;
    kitHooks.restoreLimit = (item) => (item === eCURRENCY_INITIAL_TYPE.POSTCARD ? POSTCARDS_A_DAY : restoreLimit(item));
  },
};
