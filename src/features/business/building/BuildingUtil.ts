import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { fightSources, type IncomeSource } from '#features/partners/fight/fightSources';
import { eBUILDING_DIRECTION, type eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { eAttributeType } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { BuildingProxy } from './BuildingProxy';
import { type BuildingRandomEventRewardRef, BuildingRandomEventRewardRefMgr } from './BuildingRefs';
import { findEventReward } from './BuildingRules';
import { IndustryProxy } from './IndustryProxy';

/** Row in the breakdown of a shop's income. */
export interface ProfitRow {
  /** Not a name, but the row's group: "0" basic income, "1" extra income, "2" bonuses, "3" temporary bonuses. */
  readonly name: string;
  readonly countOne: string;
  readonly countTwo: string;
  /** Navigation target for raising this income. `ASSIGN_PARTNERS` opens the dialog that assigns partners. */
  readonly way?: number;
  readonly wayParam?: unknown;
}

/** Special value of `ProfitRow.way`: opens the dialog that assigns partners to the shop. */
export const ASSIGN_PARTNERS = -2;
const GRADES = 108;
const { operate } = eAttributeType;

export class BuildingUtil {
  /** Rows in the breakdown of a shop's income that show money per minute, before the percentage bonuses. */
  static buildingBasicsProfit(building: number): ProfitRow[] {
    const { buildBaseInfoVO, workerNum } = BuildingProxy.re.getIndustryInfoVO(building)!;
    const { baseValue, singleWorkerValue } = buildBaseInfoVO;
    const workers = StringUtil.format(Language.workersEarn, workerNum, MathUtil.brief(singleWorkerValue));
    return [
      { name: '0', countOne: Language.shopItself, countTwo: money(baseValue) },
      { name: '0', countOne: workers, countTwo: money(workerNum * singleWorkerValue) },
      { name: '1', countOne: Language.decoration, countTwo: money(IndustryProxy.re.getDecorationValue(building)) },
      {
        name: '1',
        countOne: Language.partnersWork,
        countTwo: money(partnersOf(building).reduce((sum, id) => sum + FightUtil.getTalentFightValue(id, operate), 0)),
        way: ASSIGN_PARTNERS,
      },
      ...sourceRows('1', ({ money: of }) => of?.(building), money),
    ];
  }

  /** Rows in the breakdown of a shop's income that show percentage bonuses, such as the bonus of the shop's level. */
  static buildingIncreaseNum(building: number): ProfitRow[] {
    const { industryLevelRef } = BuildingProxy.re.getIndustryInfoVO(building)!.buildBaseInfoVO;
    const identity = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId);
    return [
      { name: '2', countOne: Language.shopLevel, countTwo: percent(10_000 * (industryLevelRef?.buffMultiple ?? 0)) },
      { name: '2', countOne: Language.grade, countTwo: percent(identity?.effect ?? 0), way: GRADES },
      ...sourceRows('2', ({ ratio }) => ratio?.(building), percent),
      { name: '3', countOne: Language.partnersSkill, countTwo: percent(BuildingUtil.skillAddALLNum(building)) },
      { name: '3', countOne: Language.flowers, countTwo: percent(IndustryProxy.re.getIndustryEffect(building)) },
    ];
  }

  /** Total income bonus from the skills of the partners in a shop, in ten-thousandths. */
  static skillAddALLNum(building: number): number {
    return partnersOf(building).reduce((sum, id) => sum + fightSources.buildingSkill(id, building), 0);
  }

  /** Number of the player's shops in a state: locked, for sale or unlocked. */
  static getBuildUnlockNum(state: eBUILDING_INDUSTRY_STATE): number {
    return BuildingProxy.re.industryInfoVOs.filter((shop) => shop.state === state).length;
  }

  /** Id of the next shop to the left or right. Skips locked shops, and wraps around at the ends of the street. */
  static getSwitchBuilding(building: number, direction: eBUILDING_DIRECTION): number {
    const open = BuildingProxy.re.industryInfoVOs
      .filter(({ isOpen }) => isOpen)
      .map(({ industryRefId }) => industryRefId);
    open.sort((a, b) => a - b);
    const step = direction === eBUILDING_DIRECTION.left ? -1 : 1;
    return open.at((open.indexOf(building) + step) % open.length) ?? building;
  }

  /** Finds the table row with the rewards and prices of a random event at the player's level. */
  static getRandomEventReward(event: number): BuildingRandomEventRewardRef | undefined {
    const rows = BuildingRandomEventRewardRefMgr.it.getBuildingRandomEventRewardRefList();
    return findEventReward(rows, event, GlobalData.player.level);
  }
}

/** Creates breakdown rows for the income from other game features. Omits features that add nothing. */
const sourceRows = (
  name: string,
  read: (source: IncomeSource) => number | undefined,
  write: (value: number) => string,
): ProfitRow[] =>
  fightSources.income.flatMap((source) => {
    const value = read(source);
    return value ? [{ name, countOne: Language[source.label], countTwo: write(value) }] : [];
  });

const partnersOf = (building: number): number[] =>
  (BuildingProxy.re.getIndustryInfoVO(building)?.talentInfo ?? []).map(({ refId }) => refId).filter((id) => id > 0);
const money = (amount: number): string => `+${MathUtil.brief(amount)}`;
/** Formats ten-thousandths as "+12.5%". */
const percent = (ratio: number): string => `+${MathUtil.toFixed(ratio / 100, 2)}%`;
