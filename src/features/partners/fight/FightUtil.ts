import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { IndustryLevelRefMgr } from '#features/business/building/BuildingRefs';
import { shopIncome } from '#features/business/building/BuildingRules';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { eAttributeType } from '#framework/enums/talents';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { EnemyRefMgr } from './FightRefs';
import { sources } from './sources';
import { TalentFightUtil } from './TalentFightUtil';

const sum = (values: readonly (number | undefined)[]): number => values.reduce<number>((all, one = 0) => all + one, 0);

/** The numbers that the player steers by. */
export class FightUtil extends TalentFightUtil {
  /** Money a minute of one shop: what it is, or what it would be at another level or with other workers. */
  static getBuildingDollarProfit(buildingId: number, then: { level?: number; workers?: number } = {}): number {
    const shop = BuildingProxy.re.getIndustryInfoVO(buildingId);
    const { level = shop?.buildBaseInfoVO.level ?? 0, workers = shop?.workerNum ?? 0 } = then;
    const identity = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId);
    const partners = (shop?.talentInfo ?? []).map(({ refId }) => refId).filter((id) => id > 0);
    return shopIncome(IndustryLevelRefMgr.it.getIndustryLevelRefById(level), workers, {
      extra: IndustryProxy.re.getDecorationValue(buildingId) + sum(sources.income.map((s) => s.money?.(buildingId))),
      ratio:
        (identity?.effect ?? 0) +
        sum(partners.map((id) => sources.buildingSkill(id, buildingId))) +
        sum(sources.income.map((s) => s.ratio?.(buildingId))),
      partners: sum(partners.map((id) => FightUtil.getTalentFightValue(id, eAttributeType.operate))),
      flowers: IndustryProxy.re.getIndustryEffect(buildingId),
    });
  }

  /** Money a minute of all open shops. */
  static getBuildingTotalDollarProfit(): number {
    return BuildingProxy.re.industryInfoVOs
      .filter((shop) => shop.isOpen)
      .reduce((sum, shop) => sum + FightUtil.getBuildingDollarProfit(shop.industryRefId), 0);
  }

  /** Money a minute that a partner would bring to a shop. */
  static getTalentDollarProfit(building: number, talent: number): number {
    const shop = BuildingProxy.re.getIndustryInfoVO(building);
    if (!shop) return 0;
    const { baseValue, singleWorkerValue } = shop.buildBaseInfoVO;
    const money = baseValue + shop.workerNum * singleWorkerValue + IndustryProxy.re.getDecorationValue(building);
    const own = FightUtil.getTalentFightValue(talent, eAttributeType.operate);
    return Math.floor((money * sources.buildingSkill(talent, building)) / 10_000 + own);
  }

  /** Somebody who has nothing to do would bring more. */
  static getHigherProfitTalent(building: number, talent: number): boolean {
    const now = FightUtil.getTalentDollarProfit(building, talent);
    return sources.partners
      .idle()
      .some((other) => other !== talent && FightUtil.getTalentDollarProfit(building, other) > now);
  }

  /** Of a whole group of enemies. */
  static getEnemyPower(group: number): number {
    return EnemyRefMgr.it.getEnemyRefByGroupId(group)[0]?.recommendPower ?? 0;
  }

  static getEnemyRecommendPower(group: number): number {
    return sum(EnemyRefMgr.it.getEnemyRefByGroupId(group).map(({ recommendPower }) => recommendPower));
  }

  /** Makes a change that may alter the income, and tells everybody who shows it. */
  static changeProfit(change: () => void): void {
    const before = FightUtil.getBuildingTotalDollarProfit();
    change();
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE_TIP, [before, FightUtil.getBuildingTotalDollarProfit()]);
  }
}
