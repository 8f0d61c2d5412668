import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { CustomerProxy } from './CustomerProxy';

/** Badge of the VIP customer service, lit until the player has opened its view once. */
export const vipCustomerCtrl = badges({
  fnId: eOpenRefId.vipCustomer,
  on: [NotifyName.MAIN_CITY_UPDATE_ICON, CmdCode.PlayerGetTempData, CmdCode.PlayerSaveTempData],
  lights: { '': () => CustomerProxy.re.hasVipCustomerRp() },
});
