import { dataHooks } from '#data/hooks';
import { NotifyName } from '#framework/facade/NotifyName';
import type { Feature } from '#platform/Feature';
import { FightUtil } from '../fight/FightUtil';
import { BuildingCmd } from './BuildingCmd';
import { BuildingProxy } from './BuildingProxy';
import { leafEventCtrl } from './badges';
import { IndustryProxy } from './IndustryProxy';

export const buildingFeature: Feature = {
  proxies: [BuildingProxy, IndustryProxy],
  commands: [
    [
      BuildingCmd,
      NotifyName.REMOVE_RANDOM_EVENT,
      NotifyName.REFRESH_RANDOM_LIST_EVENT,
      NotifyName.RefreshNextFixedTime,
    ],
  ],
  badges: [leafEventCtrl],
  plug() {
    dataHooks.totalProfit = () => FightUtil.getBuildingTotalDollarProfit();
    dataHooks.randomEventTime = (time) => BuildingProxy.re.randomTime(time);
  },
};
