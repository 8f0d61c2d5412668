import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { CustomerProxy } from './CustomerProxy';

/** Lit until the player has opened the VIP customer service once. */
export const vipCustomerCtrl = badges({
  fnId: eOpenRefId.vipCustomer,
  on: [NotifyName.MAIN_CITY_UPDATE_ICON, CmdCode.PlayerGetTempData, CmdCode.PlayerSaveTempData],
  lights: { '': () => CustomerProxy.re.hasVipCustomerRp() },
});
