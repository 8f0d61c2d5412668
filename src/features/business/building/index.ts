import { dataHooks } from '#data/hooks';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { NotifyName } from '#framework/facade/NotifyName';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { afterShopMessages } from './after';
import { BuildingCmd } from './BuildingCmd';
import { BuildingProxy } from './BuildingProxy';
import { leafEventCtrl, shopFurnitureBadges, shopGrowthBadges, shopPartnersBadges } from './badges';
import { IndustryProxy } from './IndustryProxy';

/** The player's shops, which earn money: workers, partners, upgrades, furniture, flowers and random events. */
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
  badges: [leafEventCtrl, shopGrowthBadges, shopFurnitureBadges, shopPartnersBadges],
  after: afterShopMessages,
  login: {
    [CmdCode.BuildingInfoList]: { essential: true, send: () => BuildingProxy.re.sendBuildingInfoList() },
  },
  plug() {
    dataHooks.totalProfit = () => FightUtil.getBuildingTotalDollarProfit();
    dataHooks.randomEventTime = (time) => BuildingProxy.re.randomTime(time);
  },
};
