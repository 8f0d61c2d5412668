import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { SelectShopProxy } from './SelectShopProxy';

/** Calls once after each login, until she looked. */
export const rpSelectShopCtrl = badges({
  fnId: eOpenRefId.SelectShop,
  on: [CmdCode.SelectShopInfo, 'ACTIVITY_REMOVE'],
  lights: { '': () => SelectShopProxy.re.isNews },
});
