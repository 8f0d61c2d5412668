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
import { fightSources } from './fightSources';
import { TalentFightUtil } from './TalentFightUtil';

const sum = (values: readonly (number | undefined)[]): number => values.reduce<number>((all, one = 0) => all + one, 0);

/** Calculates the power of partners and enemies, and the income of shops, which depends on the partners. */
export class FightUtil extends TalentFightUtil {
  /** Income of a shop per minute. `then` replaces the shop's level or number of workers, to preview the income. */
  static getBuildingDollarProfit(buildingId: number, then: { level?: number; workers?: number } = {}): number {
    const shop = BuildingProxy.re.getIndustryInfoVO(buildingId);
    const { level = shop?.buildBaseInfoVO.level ?? 0, workers = shop?.workerNum ?? 0 } = then;
    const identity = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId);
    const partners = (shop?.talentInfo ?? []).map(({ refId }) => refId).filter((id) => id > 0);
    return shopIncome(IndustryLevelRefMgr.it.getIndustryLevelRefById(level), workers, {
      extra:
        IndustryProxy.re.getDecorationValue(buildingId) + sum(fightSources.income.map((s) => s.money?.(buildingId))),
      ratio:
        (identity?.effect ?? 0) +
        sum(partners.map((id) => fightSources.buildingSkill(id, buildingId))) +
        sum(fightSources.income.map((s) => s.ratio?.(buildingId))),
      partners: sum(partners.map((id) => FightUtil.getTalentFightValue(id, eAttributeType.operate))),
      flowers: IndustryProxy.re.getIndustryEffect(buildingId),
    });
  }

  /** Income of all open shops per minute. */
  static getBuildingTotalDollarProfit(): number {
    return BuildingProxy.re.industryInfoVOs
      .filter((shop) => shop.isOpen)
      .reduce((sum, shop) => sum + FightUtil.getBuildingDollarProfit(shop.industryRefId), 0);
  }

  /** Money per minute that a partner would add to the income of a shop. */
  static getTalentDollarProfit(building: number, talent: number): number {
    const shop = BuildingProxy.re.getIndustryInfoVO(building);
    if (!shop) return 0;
    const { baseValue, singleWorkerValue } = shop.buildBaseInfoVO;
    const money = baseValue + shop.workerNum * singleWorkerValue + IndustryProxy.re.getDecorationValue(building);
    const own = FightUtil.getTalentFightValue(talent, eAttributeType.operate);
    return Math.floor((money * fightSources.buildingSkill(talent, building)) / 10_000 + own);
  }

  /** Returns true if any partner without a shop would add more to this shop's income than `talent`. */
  static getHigherProfitTalent(building: number, talent: number): boolean {
    const now = FightUtil.getTalentDollarProfit(building, talent);
    return fightSources.partners
      .idle()
      .some((other) => other !== talent && FightUtil.getTalentDollarProfit(building, other) > now);
  }

  /** Power of a group of enemies, which is stored in its first row. */
  static getEnemyPower(group: number): number {
    return EnemyRefMgr.it.getEnemyRefByGroupId(group)[0]?.recommendPower ?? 0;
  }

  static getEnemyRecommendPower(group: number): number {
    return sum(EnemyRefMgr.it.getEnemyRefByGroupId(group).map(({ recommendPower }) => recommendPower));
  }

  /**
   * Runs `change`, which may alter the income of shops, and then notifies the views. The event `FIGHT_ATTR_CHANGE_TIP`
   * contains the total income before and after the change.
   */
  static changeProfit(change: () => void): void {
    const before = FightUtil.getBuildingTotalDollarProfit();
    change();
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE_TIP, [before, FightUtil.getBuildingTotalDollarProfit()]);
  }
}
