import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumber } from '#data/ref/constants';
import { clock } from '#engine/Clock';
import { attributeSet, sumAttributes } from '#features/partners/companion/attributeSets';
import {
  Companions,
  copyFields,
  nextInCycle,
  refreshPartnerStrength,
  requestOnItemChange,
} from '#features/partners/companion/companions';
import type { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eITEM_TYPE } from '#framework/enums/items';
import { VehicleOrder } from '#framework/enums/vehicles';
import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { CmdVehicleInfoVO, CmdVehicleRefinementAttrType } from '#protocol/net';
import { VehicleComposeRefMgr, type VehicleRef, VehicleRefMgr } from './VehicleRefs';
import * as rules from './VehicleRules';

type Id = number | bigint;
type Vehicle = CmdVehicleInfoVO;

interface Garage {
  readonly vehicles: Companions<Vehicle>;
  /** Ids of vehicles that partners have just received. Opening a vehicle's refit view removes its id. */
  firstGetList: readonly number[];
}

/** Vehicles of the player, which strengthen partners, and the requests that change vehicles. */
export class VehicleProxy extends StateProxy<Garage> {
  static override readonly NAME: string = 'VehicleProxy';
  declare static readonly re: VehicleProxy;

  protected fresh(): Garage {
    return { vehicles: new Companions(), firstGetList: [] };
  }

  override onRegister(): void {
    requestOnItemChange(this, eITEM_TYPE.vehicle, this.requestVehicleInfoList);
    AppFacade.it.listen(this, {
      [CmdCode.TalentReset]: ({ talentInfo }) => this.clearVehicleTalentId(talentInfo?.talentRefId ?? 0),
    });
  }

  override clear(): void {
    clock.clearAll(this);
    super.clear();
  }

  requestVehicleInfoList = () =>
    request(CmdCode.VehicleInfoList, null, ({ vehicleInfos }) => this.state.vehicles.fill(vehicleInfos));

  requestVehicleLevelUp = (uniqueId: Id, targetLevel: number) =>
    request(CmdCode.VehicleLevelUp, { uniqueId, targetLevel }, ({ level }) => this.change(uniqueId, { level }));

  requestVehiclePutOnOrTakeOff = (talentRefId: number, uniqueId: Id, operatorType: boolean) =>
    request(CmdCode.VehiclePutOnOrTakeOff, { talentRefId, uniqueId, operatorType }, (answer) => {
      const id = longToNumber(answer.uniqueId);
      this.state.vehicles.hand(answer.talentRefId, id, answer.operatorType, (talent, vehicle) =>
        TalentProxy.re.updateTalentVehicle(talent, vehicle),
      );
      this.deleteFirstGet(id);
      if (answer.operatorType) this.state.firstGetList = [...this.state.firstGetList, id];
      refreshPartnerStrength();
    });

  requestVehicleReset = (uniqueId: Id) =>
    request(CmdCode.VehicleReset, { uniqueId }, ({ vehicleInfo }) => {
      if (vehicleInfo) this.change(vehicleInfo.uniqueId, vehicleInfo);
    });

  /**
   * Draws one or ten random refits (bonuses in percent); fewer than ten if the player can't pay for all. The best
   * result only takes effect when the player confirms it.
   */
  requestVehicleRefinementRandom = (vehicleEquipmentUniqueId: Id, count: number) =>
    request(CmdCode.VehicleRefinementRandom, { vehicleEquipmentUniqueId, count }, ({ refinementVO }) =>
      this.change(vehicleEquipmentUniqueId, { refinementTemporaryVO: refinementVO }),
    );

  requestVehicleRefinementLock = (vehicleEquipmentUniqueId: Id, type: CmdVehicleRefinementAttrType, lock: boolean) =>
    request(CmdCode.VehicleRefinementLock, { vehicleEquipmentUniqueId, type, lock }, (answer) => {
      const refit = this.getVehicleInfoByUniqueId(vehicleEquipmentUniqueId)?.refinementVO;
      for (const group of refit ?? []) if (group.attr === answer.type) group.lock = answer.lock;
    });

  requestVehicleRefinementConfirm = (vehicleEquipmentUniqueId: Id) =>
    request(CmdCode.VehicleRefinementConfirm, { vehicleEquipmentUniqueId }, ({ refinementVO, skillRefIds }) =>
      this.change(vehicleEquipmentUniqueId, { refinementTemporaryVO: [], refinementVO, skillRefIds }),
    );

  requestVehicleInscriptionLevelUp = (uniqueId: Id, partId: number, refId: number) =>
    request(CmdCode.VehicleInscriptionLevelUp, { uniqueId, vo: { partId, refId } }, ({ vo }) => {
      const vehicle = this.getVehicleInfoByUniqueId(uniqueId);
      const part = vehicle?.inscriptions.find((one) => one.partId === vo?.partId);
      if (!part || !vo) return;
      part.refId = vo.refId;
      this.change(uniqueId, {});
    });

  requestVehicleInscriptionEffectLevelUp = (uniqueId: Id) =>
    request(CmdCode.VehicleInscriptionEffectLevelUp, { uniqueId }, ({ inscriptionEffectLevel }) =>
      this.change(uniqueId, { inscriptionEffectLevel }),
    );

  requestVehicleCompose = (composeRefId: number, count: number) =>
    request(CmdCode.VehicleCompose, { composeRefId, count });

  requestVehicleQuickCompose = (composeRefId: readonly number[]) =>
    request(CmdCode.VehicleQuickCompose, { composeRefId: [...composeRefId] });

  private change(id: Id, news: Partial<Vehicle>): void {
    const vehicle = this.getVehicleInfoByUniqueId(id);
    if (!vehicle) return;
    copyFields(vehicle, news);
    if (vehicle.talentRefId > 0) refreshPartnerStrength(vehicle.talentRefId);
  }

  // Vehicles and their partners

  getVehicleInfoByUniqueId = (id: Id): Vehicle | null => this.state.vehicles.get(id);
  getVehicleInfoByTalentId = (talent: number): Vehicle | null => this.state.vehicles.of(talent);
  getAllVehicle = (): Vehicle[] => this.state.vehicles.all;
  /** Vehicles that the player can give to a partner, including vehicles that other partners use. */
  getVehicleList = (_talent: number): Vehicle[] => this.getAllVehicle();
  getVehicleByIsEquip = (isCarried: boolean): Vehicle[] =>
    this.getAllVehicle().filter((one) => rules.isIdle(one) !== isCarried);
  getUnclaimedVehicleList = (): Vehicle[] => this.getVehicleByIsEquip(false);
  hasUnclaimedVehicle = (): boolean => this.getUnclaimedVehicleList().length > 0;
  getIdleVehicleNum = (kind: number): number =>
    this.getUnclaimedVehicleList().filter(({ itemRefId }) => itemRefId === kind).length;

  isHaveStrongerVehicle(id: Id): boolean {
    const own = this.getVehicleInfoByUniqueId(id);
    const power = own ? rules.power(own.itemRefId, own) : 0;
    return this.getUnclaimedVehicleList().some((one) => rules.power(one.itemRefId, one) > power);
  }

  getVehicleOwner(id: Id): TalentInfoVO | null {
    return TalentProxy.re.getTalentInfoVO(this.getVehicleInfoByUniqueId(id)?.talentRefId ?? 0);
  }

  /** Takes the vehicle away from a partner whose upgrades were reset. */
  clearVehicleTalentId(talent: number): void {
    const vehicle = this.getVehicleInfoByTalentId(talent);
    if (vehicle) vehicle.talentRefId = 0;
  }

  get firstGetList(): readonly number[] {
    return this.state.firstGetList;
  }
  deleteFirstGet(id: Id): void {
    this.state.firstGetList = this.state.firstGetList.filter((one) => one !== longToNumber(id));
  }

  // Paging through vehicles

  getNearbyVehicle = (vehicle: Vehicle, step: number, isCarried: boolean): Vehicle =>
    nextInCycle(this.getVehicleByIsEquip(isCarried), vehicle, step);

  takesRefits = ({ itemRefId, level }: rules.Vehicle): boolean =>
    rules.canRefit(itemRefId ?? 0) && (level ?? 0) >= getConstantRefNumber('VEHICLE_TURNING_LEVEL_LIMIT');

  getCanRefitVehicleList = (): Vehicle[] => this.getAllVehicle().filter(this.takesRefits);
  getNearbyRefitVehicle = (vehicle: Vehicle, step: number): Vehicle =>
    nextInCycle(this.getCanRefitVehicleList(), vehicle, step);

  takesInscriptions = ({ itemRefId, level }: rules.Vehicle): boolean =>
    (VehicleRefMgr.it.getVehicleRefById(itemRefId ?? 0)?.order ?? 0) >= VehicleOrder.ORANGE &&
    (level ?? 0) >= getConstantRefNumber('VEHICLE_INSCRIPTION_LEVEL_LIMIT');

  getCanInscriptionVehicleList = (): Vehicle[] => this.getAllVehicle().filter(this.takesInscriptions);
  getNearbyInscriptionVehicle = (vehicle: Vehicle, step: number): Vehicle =>
    nextInCycle(this.getCanInscriptionVehicleList(), vehicle, step);

  // Refits and inscriptions

  /** Price of one refit. Rises with each attribute group that the player has locked to keep its bonus. */
  getRefinementCostItem = (vehicle: Vehicle): ItemVO[] => ItemUtils.goods2itemList(rules.refitCost(vehicle));

  getVehicleTypeInscription = (vehicle: Vehicle, part: number): number =>
    rules.inscriptionOf(vehicle, part)?.refId ?? 0;

  isInscriptionCanLvUp(vehicle: rules.Vehicle | null | undefined, part: number): boolean {
    const step = vehicle && rules.inscriptionOf(vehicle, part);
    const [cost] = step?.nextId ? rules.inscriptionCost(step) : [];
    return !!cost && ItemProxy.re.getCount(cost.id) >= cost.count;
  }

  getInscriptionMaterials = (vehicle: Vehicle): ItemVO[] =>
    ItemUtils.goods2itemList(rules.inscriptionMaterials(vehicle));

  /** Total bonus of a vehicle's inscriptions, with separate amounts and percentages. Null if there is no bonus. */
  getVehicleInsTotalAttr(vehicle: Vehicle): FightAttributionVO | null {
    const effects = rules.inscriptionEffects(vehicle);
    return effects.length > 0 ? sumAttributes(effects) : null;
  }

  getInscriptionTotalAddEffect(vehicle: Vehicle): FightAttributionVO {
    const all = this.getVehicleInsTotalAttr(vehicle) ?? attributeSet([]);
    all.calculateSelfRatio();
    return all;
  }

  getVehicleInsGmAttr(vehicle: Vehicle): FightAttributionVO | null {
    const effects = rules.echoEffects(vehicle);
    return effects.length > 0 ? sumAttributes(effects) : null;
  }

  // Production

  getProduceNeedVehicle = rules.recipeOf;

  getMaxProduceNum = (kind: number): number =>
    rules.maxBuildCount(kind, this.getIdleVehicleNum, ItemProxy.re.getCount(eCURRENCY_INITIAL_TYPE.DOLLAR));

  getRefByOrderAndQuality = (order: number, quality: number): VehicleRef | null =>
    VehicleRefMgr.it.ofOrder(order).find((row) => row.quality === quality) ?? null;

  getAllVehicleOrder(): number[] {
    const built = VehicleComposeRefMgr.it.getAllRefs().map(({ id }) => VehicleRefMgr.it.getVehicleRefById(id)!.order);
    return [...new Set(built)].sort((a, b) => a - b);
  }

  checkOrderVehicleCanProduce = (order: number): boolean =>
    VehicleRefMgr.it.ofOrder(order).some(({ id }) => this.getMaxProduceNum(id) > 0);
}
