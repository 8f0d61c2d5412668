import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { BuildingProxy } from '../building/BuildingProxy';
import { IndustryLevelRefMgr } from '../building/BuildingRefs';
import { shopIncome } from '../building/BuildingRules';
import { IndustryProxy } from '../building/IndustryProxy';
import { FightAttrUtil } from './FightAttrUtil';

/** The numbers that the player steers by. */
export class FightUtil extends FightAttrUtil {
  /** Money a minute of one shop: what it is, or what it would be at another level or with other workers. */
  static getBuildingDollarProfit(buildingId: number, then: { level?: number; workers?: number } = {}): number {
    const shop = BuildingProxy.re.getIndustryInfoVO(buildingId);
    const { level = shop?.buildBaseInfoVO.level ?? 0, workers = shop?.workerNum ?? 0 } = then;
    const identity = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId);
    return shopIncome(IndustryLevelRefMgr.it.getIndustryLevelRefById(level), workers, {
      extra: IndustryProxy.re.getDecorationValue(buildingId),
      ratio: identity?.effect ?? 0,
      flowers: IndustryProxy.re.getIndustryEffect(buildingId),
    });
  }

  /** Money a minute of all open shops. */
  static getBuildingTotalDollarProfit(): number {
    return BuildingProxy.re.industryInfoVOs
      .filter((shop) => shop.isOpen)
      .reduce((sum, shop) => sum + FightUtil.getBuildingDollarProfit(shop.industryRefId), 0);
  }

  /** Makes a change that may alter the income, and tells everybody who shows it. */
  static changeProfit(change: () => void): void {
    const before = FightUtil.getBuildingTotalDollarProfit();
    change();
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE_TIP, [before, FightUtil.getBuildingTotalDollarProfit()]);
  }
}
