import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { vipCustomerCtrl } from './badges';
import { CustomerProxy } from './CustomerProxy';

/** Customer service page of the operators, and the notice about personal service for VIP players. */
export const serviceFeature: Feature = {
  proxies: [CustomerProxy],
  ways: { [eOpenRefId.vipCustomer]: 'VipCustomerView' },
  badges: [vipCustomerCtrl],
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.vipCustomer]: () => CustomerProxy.re.showVipCustomer });
  },
};
