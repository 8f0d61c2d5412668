import { BuildingMoneySkillRefMgr } from '#features/business/building/BuildingRefs';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { longToNumber } from '#framework/util/longToNumber';
import type { MessageBody } from '#protocol/message';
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

/** State of a partner, or a line-up position without a partner: `talentRefId` is 0 if vacant, and -1 if locked. */
export class TalentInfoVO {
  talentRefId = 0;
  level = 0;
  star = 0;
  /** Number of upgrade steps towards stars that the partner has taken in total. Five steps make a star. */
  starRefId = 0;
  onBattle = false;
  assistantUniqueId: Long = 0;
  oldCityIndex = 0;
  /** Quality reached by completing star maps; 0 before the first. Not the partner's grade (`qualification`). */
  serverOrder = 0;
  studyInfoVO: MessageBody<CmdTalentStudyInfo> = {};

  /** Text for a locked line-up position: the player level or VIP level that unlocks the position. */
  unlockString = '';
  /** Tokens for getting this partner: the required number, and the number that the player has (`currTotalNum`). */
  showTotalNum = 0;
  currTotalNum = 0;
  /** Chance in percent that the partner succeeds in the current errand. */
  successRate = '0';
  isRecommend = false;

  private record: MessageBody<CmdTalentInfoVO> = {};

  static from(record: MessageBody<CmdTalentInfoVO>): TalentInfoVO {
    return new TalentInfoVO().setTalentInfoVO(record);
  }

  /** Creates a partner without data from the server, or a vacant (id 0) or locked (id -1) line-up position. */
  static of(talentRefId: number, more: Partial<TalentInfoVO> = {}): TalentInfoVO {
    return Object.assign(new TalentInfoVO(), { talentRefId, ...more });
  }

  setTalentInfoVO(record: MessageBody<CmdTalentInfoVO>): this {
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

  getData(): MessageBody<CmdTalentInfoVO> {
    return this.record;
  }

  get qualification(): number {
    return this.record.qualification ?? 0;
  }
  set qualification(qualification: number) {
    this.record.qualification = qualification;
  }

  /** Number of points that the player has lit on the partner's star maps. */
  get proficiencyLevel(): number {
    return this.record.proficiencyLevel ?? 0;
  }
  set proficiencyLevel(proficiencyLevel: number) {
    this.record.proficiencyLevel = proficiencyLevel;
  }

  get power(): number {
    return longToNumber(this.record.power);
  }
  /** Keeps the old value if the new one is 0, which means that the power isn't known. */
  set power(power: number) {
    if (power) this.record.power = power;
  }

  /** Id of the shop where the partner works; 0 if the partner works in no shop. */
  get buildingRefId(): number {
    return this.record.buildingRefId ?? 0;
  }
  set buildingRefId(buildingRefId: number) {
    this.record.buildingRefId = buildingRefId;
  }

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

  // Data from the design tables. `ref` is the partner's row in `TalentRef`.

  get ref(): TalentRef {
    return TalentRefMgr.it.getTalentRefById(this.talentRefId)!;
  }
  get order(): number {
    return Math.max(this.ref.order, this.serverOrder);
  }
  get starRef(): TalentStarRef | null {
    return TalentStarRefMgr.it.getTalentStarRef2ById(this.talentRefId, this.starRefId);
  }
  /** Price of the next step towards a star, not of a level: "1_itemId_count". With all stars, the last step's price. */
  get levelCost(): string {
    const price = rules.starCost(this.record);
    return price ? `1_${price.id}_${price.count}` : '';
  }
  getTrainingRef(): TalentTrainingRef {
    return TalentTrainingRefMgr.it.getTalentTrainingRefById(this.level, this.ref.qualification);
  }

  // Training and skills

  getValueOfAttr(attribute: number): number {
    return longToNumber(this.record.trainingInfo?.find(({ attr }) => attr === attribute)?.value);
  }
  getValues(): FightAttributionVO {
    return FightAttributionVO.parseByArr(strength.trainingEffects(this.record));
  }
  updateTrainingInfo(trainingInfo: MessageBody<CmdTalentTrainingInfo>[]): void {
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

  // Sort keys for partners that the player doesn't have yet: number of collected tokens, quality, id

  getSortKey = (): number => this.currTotalNum;
  getSortKey1 = (): number => this.ref.order;
  getSortKey2 = (): number => this.ref.talentId;
}

/** Skill of a partner at a certain level. */
export class TalentSkillVO {
  constructor(
    readonly id: number,
    readonly typeSkill: CmdTalentSkillType,
    readonly level = 1,
  ) {}

  /**
   * Design row for the skill's current level. `cost` is the price of the next level, and empty at the highest level.
   */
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
