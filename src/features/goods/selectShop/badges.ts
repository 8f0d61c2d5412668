import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { SelectShopProxy } from './SelectShopProxy';

/** Badge of the activity with selectable packs. Visible after each login until the player opens the activity. */
export const rpSelectShopCtrl = badges({
  fnId: eOpenRefId.SelectShop,
  on: [CmdCode.SelectShopInfo, 'ACTIVITY_REMOVE'],
  lights: { '': () => SelectShopProxy.re.isNews },
});
