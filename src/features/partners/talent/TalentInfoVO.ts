import { BuildingMoneySkillRefMgr } from '#features/business/building/BuildingRefs';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { longToNumber } from '#framework/util/longToNumber';
import type { Body } from '#protocol/message';
import {
  type CmdTalentInfoVO,
  CmdTalentSkillType,
  type CmdTalentStudyInfo,
  type CmdTalentTrainingInfo,
} from '#protocol/net';
import type { SkillRow } from './SkillRules';
import * as skills from './SkillRules';
import * as strength from './StrengthRules';
import {
  type SkillConfigRef,
  SkillConfigRefMgr,
  type TalentRef,
  TalentRefMgr,
  type TalentStarRef,
  TalentStarRefMgr,
  type TalentTrainingRef,
  TalentTrainingRefMgr,
} from './TalentRefs';
import * as rules from './TalentRules';

type Long = number | bigint;

/**
 * One partner, as views read her. Places of the line-up that nobody holds are written alike: id 0 for a free one, -1 for
 * the next that opens.
 */
export class TalentInfoVO {
  talentRefId = 0;
  level = 0;
  star = 0;
  /** Her step towards the stars. */
  starRefId = 0;
  onBattle = false;
  assistantUniqueId: Long = 0;
  oldCityIndex = 0;
  /** Her quality, once her potential has raised it. */
  serverOrder = 0;
  studyInfoVO: Body<CmdTalentStudyInfo> = {};

  /** How a locked place opens. */
  unlockString = '';
  /** Tokens that call her, and those that are there. */
  showTotalNum = 0;
  currTotalNum = 0;
  /** Percent, for an errand. */
  successRate = '0';
  isRecommend = false;

  private record: Body<CmdTalentInfoVO> = {};

  static from(record: Body<CmdTalentInfoVO>): TalentInfoVO {
    return new TalentInfoVO().setTalentInfoVO(record);
  }

  /** Stands for somebody who isn't there, or for a place. */
  static of(talentRefId: number, more: Partial<TalentInfoVO> = {}): TalentInfoVO {
    return Object.assign(new TalentInfoVO(), { talentRefId, ...more });
  }

  setTalentInfoVO(record: Body<CmdTalentInfoVO>): this {
    const { power } = this;
    this.record = record;
    this.talentRefId = record.talentRefId ?? 0;
    this.level = record.level ?? 0;
    this.star = record.star ?? 0;
    this.starRefId = record.starRefId ?? 0;
    this.onBattle = record.onBattle ?? false;
    this.assistantUniqueId = record.assistantUniqueId ?? 0;
    this.oldCityIndex = record.oldCityIndex ?? 0;
    this.serverOrder = record.order ?? 0;
    this.studyInfoVO = record.studyInfo ?? {};
    if (!record.power) this.power = power;
    return this;
  }

  getData(): Body<CmdTalentInfoVO> {
    return this.record;
  }

  get qualification(): number {
    return this.record.qualification ?? 0;
  }
  set qualification(qualification: number) {
    this.record.qualification = qualification;
  }

  /** Her potential: how many points of the star maps are lit. */
  get proficiencyLevel(): number {
    return this.record.proficiencyLevel ?? 0;
  }
  set proficiencyLevel(proficiencyLevel: number) {
    this.record.proficiencyLevel = proficiencyLevel;
  }

  get power(): number {
    return longToNumber(this.record.power);
  }
  /** Nothing leaves it as it was. */
  set power(power: number) {
    if (power) this.record.power = power;
  }

  /** The shop where she works. */
  get buildingRefId(): number {
    return this.record.buildingRefId ?? 0;
  }
  set buildingRefId(buildingRefId: number) {
    this.record.buildingRefId = buildingRefId;
  }

  /** What carries her, and who keeps her company. */
  get carUniqueId(): Long {
    return this.record.carUniqueId ?? 0;
  }
  set carUniqueId(carUniqueId: Long) {
    this.record.carUniqueId = carUniqueId;
  }
  get petUniqueId(): Long {
    return this.record.petUniqueId ?? 0;
  }
  set petUniqueId(petUniqueId: Long) {
    this.record.petUniqueId = petUniqueId;
  }

  // What the tables say

  get ref(): TalentRef {
    return TalentRefMgr.it.getTalentRefById(this.talentRefId)!;
  }
  get order(): number {
    return Math.max(this.ref.order, this.serverOrder);
  }
  get starRef(): TalentStarRef | null {
    return TalentStarRefMgr.it.getTalentStarRef2ById(this.talentRefId, this.starRefId);
  }
  /** What the next step towards the stars costs; at the top, what the last one did. */
  get levelCost(): string {
    const price = rules.starCost(this.record);
    return price ? `1_${price.id}_${price.count}` : '';
  }
  getTrainingRef(): TalentTrainingRef {
    return TalentTrainingRefMgr.it.getTalentTrainingRefById(this.level, this.ref.qualification);
  }

  // What she learned

  getValueOfAttr(attribute: number): number {
    return longToNumber(this.record.trainingInfo?.find(({ attr }) => attr === attribute)?.value);
  }
  getValues(): FightAttributionVO {
    return FightAttributionVO.parseByArr(strength.trainingEffects(this.record));
  }
  updateTrainingInfo(trainingInfo: Body<CmdTalentTrainingInfo>[]): void {
    this.record.trainingInfo = trainingInfo;
  }

  getSkillLevel(type: CmdTalentSkillType): number {
    return skills.skillLevel(this.record, type);
  }
  getPassiveSkillAdd(): SkillConfigRef | null {
    const id = skills.skillIdOf(this.talentRefId, CmdTalentSkillType.passiveSkill);
    return id
      ? SkillConfigRefMgr.it.getSkillConfigRefById(id, this.getSkillLevel(CmdTalentSkillType.passiveSkill))
      : null;
  }

  // Her place among those who may still come

  getSortKey = (): number => this.currTotalNum;
  getSortKey1 = (): number => this.ref.order;
  getSortKey2 = (): number => this.ref.talentId;
}

/** A skill at a level. */
export class TalentSkillVO {
  constructor(
    readonly id: number,
    readonly typeSkill: CmdTalentSkillType,
    readonly level = 1,
  ) {}

  /** `cost` leads to the next level; at the last one it is empty. */
  getTalentSkillVORef(): SkillRow | null {
    const { id, level } = this;
    return isShopSkill(this.typeSkill)
      ? BuildingMoneySkillRefMgr.it.getBuildingMoneySkillRefById(id, level)
      : SkillConfigRefMgr.it.getSkillConfigRefById(id, level);
  }
}

const { makeMoneySkill, buildingSkill, operateBuildingSkill } = CmdTalentSkillType;
const isShopSkill = (type: CmdTalentSkillType): boolean =>
  type === makeMoneySkill || type === buildingSkill || type === operateBuildingSkill;
