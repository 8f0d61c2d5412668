import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { BuildingRandomEventRefMgr } from '#features/business/building/BuildingRefs';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { eEFFECT_TYPE, eITEM_TYPE } from '#framework/enums/items';
import { eAttributeType } from '#framework/enums/talents';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { GameLog } from '#framework/log/loggers';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { CmdTalentPowerBC, CmdTalentSkillType } from '#protocol/net';
import { TalentBookMgr } from './TalentBookMgr';
import { TalentInfoVO } from './TalentInfoVO';
import { TalentAureoleRefMgr, TalentStarMapRefMgr } from './TalentRefs';
import { errandChance, type Talent, TRAINABLE_ATTRIBUTES } from './TalentRules';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.TALENT_ORDER_UPGRADE]: undefined;
  }
}

interface Strength {
  readonly power: number;
  readonly attributes: ReadonlyMap<number, number>;
}

interface Partners {
  readonly talents: KeyedList<TalentInfoVO>;
  readonly strengths: Map<number, Strength>;
  totalPower: number;
}

/** The player's partners, with the power and attributes that the server has calculated for them. */
export class TalentProxy extends StateProxy<Partners> {
  static override readonly NAME: string = 'TalentProxy';
  declare static readonly re: TalentProxy;

  protected fresh(): Partners {
    return { talents: new KeyedList(({ talentRefId }) => talentRefId), strengths: new Map(), totalPower: 0 };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.TalentPowerBc, this, this.onPower);
    handleBroadcast(CmdCode.TalentActiveBc, this, ({ newTalent }) => newTalent && this.keep([newTalent]));
    handleBroadcast(CmdCode.TalentOnBattleBc, this, ({ talentInfo }) => this.updateTalentOnBattle(talentInfo));
    handleBroadcast(CmdCode.TalentTrainingUpdateBc, this, ({ talentRefId, trainingInfo }) =>
      this.changeOne(talentRefId, (talent) => talent.updateTrainingInfo(trainingInfo)),
    );
    AppFacade.it.listen(this, { [CmdCode.IndustryTalentOpera]: this.isBuilding });
  }

  override clear(): void {
    super.clear();
    FightUtil.dispose();
    TalentBookMgr.clear();
  }

  getTalentInfoVO(id: number): TalentInfoVO | null {
    return this.state.talents.get(id) ?? null;
  }

  get talentInfoVOs(): TalentInfoVO[] {
    return this.state.talents.all;
  }

  getTalentRefIds(): number[] {
    return this.talentInfoVOs.map(({ talentRefId }) => talentRefId);
  }

  getTalentNum(): number {
    return this.state.talents.size;
  }

  /** Partners in the battle line-up, or all other partners if `onBattle` is false. The strongest come first. */
  getTypeTalentInfoVOs(onBattle: boolean): TalentInfoVO[] {
    return this.talentInfoVOs
      .filter((talent) => talent.onBattle === onBattle)
      .sort(
        (a, b) =>
          this.getTalentPower(b.talentRefId) - this.getTalentPower(a.talentRefId) || a.talentRefId - b.talentRefId,
      );
  }

  /** Updates `buildingRefId` of all partners: the shop where each partner works, or 0. Returns nothing. */
  isBuilding(): void {
    for (const talent of this.talentInfoVOs) {
      const shop = BuildingProxy.re.industryInfoVOs.find((one) => one.getTalentIndexInfo(talent.talentRefId) >= 0);
      talent.buildingRefId = shop?.industryRefId ?? 0;
    }
  }

  getTalentVOsByBuildRefId(building: number): TalentInfoVO[] {
    this.isBuilding();
    return this.talentInfoVOs.filter(({ buildingRefId }) => buildingRefId === building);
  }

  // Power and attributes

  /** Total power of the partners in the battle line-up, as last sent by the server. */
  get serverTotalPower(): number {
    return this.state.totalPower;
  }

  getTalentPower(id: number): number {
    return this.state.strengths.get(id)?.power ?? 0;
  }

  getAttrs(id: number, type: eAttributeType): number {
    return this.state.strengths.get(id)?.attributes.get(type) ?? 0;
  }

  setTalentPower(): void {
    for (const talent of this.talentInfoVOs) talent.power = this.getTalentPower(talent.talentRefId);
  }

  private onPower({ power, talentPowers }: CmdTalentPowerBC): void {
    FightUtil.changeProfit(() => {
      this.state.totalPower = longToNumber(power);
      for (const { talentRefId, power: own, attr } of talentPowers) {
        const attributes = new Map(attr.map(({ attr: type, value }) => [type, longToNumber(value)]));
        this.state.strengths.set(talentRefId, { power: longToNumber(own), attributes });
        FightUtil.forgetTalent(talentRefId);
      }
      this.setTalentPower();
    });
  }

  sendTalentList = () =>
    request(CmdCode.TalentList, null, ({ talentInfo }) => {
      this.state.talents.fill([]);
      this.keep(talentInfo);
    });

  sendTalentResetInfo = () => request(CmdCode.TalentResetInfo);

  sendTalentLevelUp = (talentRefId: number, targetLevel: number) =>
    request(CmdCode.TalentLevelUp, { talentRefId, targetLevel }, ({ talentInfo }) =>
      this.updateTalentOnBattle(talentInfo),
    );

  sendTalentStarUp = (talentRefId: number) =>
    request(CmdCode.TalentStarUp, { talentRefId }, ({ talentInfo }) => this.updateTalentOnBattle(talentInfo));

  sendTalentOnBattle = (talentRefId: number, onBattle: boolean) =>
    request(CmdCode.TalentOnBattle, { talentRefId, onBattle }, ({ talentInfo }) =>
      this.updateTalentOnBattle(talentInfo),
    );

  async sendTalentReset(talentRefId: number): Promise<void> {
    if (talentRefId <= 0) return;
    await request(CmdCode.TalentReset, { talentRefId }, ({ talentInfo }) => this.updateTalentOnBattle(talentInfo));
    AppFacade.it.tell(NotifyName.TALENT_ORDER_UPGRADE);
  }

  sendTalentSkillLevelUp = (talentRefId: number, skillType: CmdTalentSkillType) =>
    request(CmdCode.TalentSkillLevelUp, { skillType, talentRefId }, (answer) =>
      this.changeOne(answer.talentRefId, (talent) => {
        const skill = talent.getData().skillInfos?.find((one) => one.skillType === answer.skillType);
        if (skill) skill.level = answer.level;
      }),
    );

  sendTalentStudy = (talentRefId: number, type: number) =>
    request(CmdCode.TalentStudy, { talentRefId, type }, ({ talentRefId: id, studyInfo }) =>
      this.changeOne(id, (talent) => {
        talent.studyInfoVO = studyInfo ?? {};
      }),
    );

  sendTalentBookLevelUp = (talentRefId: number) =>
    request(CmdCode.TalentBookLevelUp, { talentRefId }, ({ talentRefId: id, bookLevel }) =>
      this.changeOne(id, (talent) => {
        talent.getData().bookLevel = bookLevel;
        TalentBookMgr.ins().updateBookLevel(id, bookLevel);
      }),
    );

  sendTalentAureoleLevelUp = (talentRefId: number, refId: number) =>
    request(CmdCode.TalentAureoleLevelUp, { talentRefId, refId }, ({ talentRefId: id, aureole }) =>
      this.changeOne(id, (talent) => {
        talent.getData().aureole = aureole;
      }),
    );

  async sendTalentProficiencyLevelUp(talentRefId: number): Promise<void> {
    let isRaised = false;
    await request(CmdCode.TalentProficiencyLevelUp, { talentRefId }, (answer) =>
      this.changeOne(answer.talentRefId, (talent) => {
        talent.qualification = answer.qualification;
        talent.proficiencyLevel = answer.proficiencyLevel;
        isRaised = answer.order > talent.serverOrder;
        if (!isRaised) return;
        talent.serverOrder = answer.order;
        talent.getData().order = answer.order;
        TalentBookMgr.ins().updateServerData([talent.getData()]);
      }),
    );
    if (isRaised) AppFacade.it.tell(NotifyName.TALENT_ORDER_UPGRADE);
  }

  /**
   * Trains a partner with all suitable items. The server sends the new values in the broadcast
   * `TalentTrainingUpdateBc`.
   */
  sendTalentOnceTraining = (talentRefId: number) => request(CmdCode.TalentOnceTraining, { talentRefId });

  /** Stores the id of a partner's vehicle; 0 means that the partner has no vehicle. */
  updateTalentVehicle(talent: number, carUniqueId: number | bigint): void {
    this.changeOne(talent, (one) => {
      one.carUniqueId = carUniqueId;
    });
  }
  updateTalentPet(talent: number, petUniqueId: number | bigint): void {
    this.changeOne(talent, (one) => {
      one.petUniqueId = petUniqueId;
    });
  }

  private keep(records: readonly Talent[]): void {
    this.state.talents.patch(records.map(TalentInfoVO.from));
    TalentBookMgr.ins().updateServerData(records);
    this.setTalentPower();
  }

  /** Stores a partner's new state from the server, and adds new partners. Also for partners outside the line-up. */
  updateTalentOnBattle(record: Talent | null): void {
    if (record) FightUtil.changeProfit(() => this.keep([record]));
  }

  private changeOne(id: number, change: (talent: TalentInfoVO) => void): void {
    const talent = this.getTalentInfoVO(id);
    if (talent) FightUtil.changeProfit(() => change(talent));
    else GameLog.error('the server changed a partner that the player does not have:', id);
  }

  // Requirements for battles, star maps (`Potential`) and aureoles

  /** Whether at least one partner is in the line-up. */
  isEnableToFight(): boolean {
    return this.talentInfoVOs.some(({ onBattle }) => onBattle);
  }

  isPotentialEnable = (_talent: number): boolean => true;
  getPotentialOpenStar = (): number => TalentStarMapRefMgr.it.getTalentStarMapRefById(1)?.unlockStar ?? 0;
  isPotentialAllowUpgrade = (talent: number): boolean =>
    (this.getTalentInfoVO(talent)?.star ?? 0) >= this.getPotentialOpenStar();

  isAureoleEnable(talent: number): boolean {
    const order = this.getTalentInfoVO(talent)?.ref.order ?? 0;
    return TalentAureoleRefMgr.it.rowsOf(order).length > 0;
  }
  isAureoleLevelUp = (talent: number): boolean =>
    (this.getTalentInfoVO(talent)?.level ?? 0) >= getConstantRefNumber('AureoleUnlock');

  /** Ids of the items that train an attribute, by attribute type. */
  get trainingVector(): ReadonlyMap<number, readonly number[]> {
    const items = ItemRefMgr.it
      .getItemRefs(eITEM_TYPE.training)
      .filter((row) => row.effectType === eEFFECT_TYPE.training);
    const idsFor = (type: number): number[] =>
      items.filter(({ effectValue }) => Number.parseInt(effectValue, 10) === type).map(({ refId }) => refId);
    return new Map(TRAINABLE_ATTRIBUTES.map(([type]) => [type, idsFor(type)]));
  }

  // Errands: tasks for which the player sends a partner

  /**
   * Partners of the country and gender that an errand asks for, or all partners if none match. `event` is the id of the
   * random event with the errand.
   */
  getDispatchScreen(event: number): TalentInfoVO[] {
    const {
      configType = 0,
      country = 0,
      gender = 0,
    } = BuildingRandomEventRefMgr.it.getBuildingRandomEventRefById(event) ?? {};
    const all = this.getDispatchScreen1({ configType });
    const asked = all.filter(({ ref }) => [0, ref.country].includes(country) && [0, ref.sex].includes(gender));
    return asked.length > 0 ? asked : all;
  }

  /** All partners, with their updated chance of success in an errand that tests the attribute `configType`. */
  getDispatchScreen1({ configType }: { readonly configType: number }): TalentInfoVO[] {
    return this.talentInfoVOs.map((talent) => {
      talent.successRate = this.isTalentProbability1(talent, configType);
      talent.isRecommend = talent.successRate === '100';
      return talent;
    });
  }

  /** Chance in percent, as text, that a partner succeeds in an errand. `event` is the errand's random event. */
  isTalentProbability = (talent: TalentInfoVO, event: number): string =>
    this.isTalentProbability1(
      talent,
      BuildingRandomEventRefMgr.it.getBuildingRandomEventRefById(event)?.configType ?? 0,
    );

  isTalentProbability1({ talentRefId, power }: TalentInfoVO, type: number): string {
    const value = type === eAttributeType.power ? power : FightUtil.getTalentFightValue(talentRefId, type);
    return `${errandChance(type, value, GlobalData.player.playerLevelRef?.configValue)}`;
  }
}
