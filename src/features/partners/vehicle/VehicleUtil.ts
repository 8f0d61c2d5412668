import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { attributeSet } from '#features/partners/companion/attributeSets';
import { showCompanion } from '#features/partners/companion/showCompanion';
import type { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { FightAttrShowVO } from '#features/partners/fight/FightAttrShowVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eAttributeType } from '#framework/enums/talents';
import { VehicleDetailViewType, VehicleEpigraphType } from '#framework/enums/vehicles';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { Dictionary } from '#framework/util/Dictionary';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { pushView, submit } from '#kit/view/tap';
import type { CmdVehicleInfoVO } from '#protocol/net';
import { VehicleProxy } from './VehicleProxy';
import { type VehicleRef, VehicleRefMgr } from './VehicleRefs';
import type { Vehicle } from './VehicleRules';
import * as rules from './VehicleRules';

type Id = number | bigint;
type Maybe<V> = V | null | undefined;
interface Range {
  readonly min: number;
  readonly max: number;
}

const { operate, minAtk, maxAtk, minHp, maxHp } = eAttributeType;
const { cl, cx, cj, cz } = VehicleEpigraphType;
const ICONS: Readonly<Record<number, string>> = {
  [cl]: 'ui/vehicle/epigraph/icon_mw_04.png',
  [cx]: 'ui/vehicle/epigraph/icon_mw_01.png',
  [cj]: 'ui/vehicle/epigraph/icon_mw_03.png',
  [cz]: 'ui/vehicle/epigraph/icon_mw_02.png',
};
const ORDERS = ['p162', 'p163', 'p164', 'p165', 'p166', 'p167'] as const;

/** Client-side helpers for vehicles: attributes, prices, names, pictures, and opening the vehicle views. */
export class VehicleUtil {
  // Attributes

  /**
   * Attributes of the vehicle itself, not its bonuses for a partner. Percentage bonuses are already included in the
   * values.
   */
  static getTotalAttrVo = (kind: number, level: number, vehicle?: Maybe<Vehicle>): FightAttributionVO =>
    attributeSet(rules.attributes(kind, level, vehicle));

  static getMgrByLv = (kind: number, level: number, vehicle?: Maybe<Vehicle>): number =>
    rules.vehicleBonus(operate, kind, level, vehicle);

  /** Amount that a vehicle adds to its partner's business attribute, including a refit bonus of `percent` %. */
  static getNewMgr = (percent: number, kind: number, level: number): number =>
    (rules.vehicleBonus(operate, kind, level) * (100 + percent)) / 100;

  static getEloquenceByLv = (kind: number, level: number, vehicle?: Maybe<Vehicle>): Range => ({
    min: rules.vehicleBonus(minAtk, kind, level, vehicle),
    max: rules.vehicleBonus(maxAtk, kind, level, vehicle),
  });

  static getMoraleByLevel = (kind: number, level: number, vehicle?: Maybe<Vehicle>): Range => ({
    min: rules.vehicleBonus(minHp, kind, level, vehicle),
    max: rules.vehicleBonus(maxHp, kind, level, vehicle),
  });

  static getVehiclePower = rules.power;
  static getVehicleDifLevelPower = (attack: number, health: number, kind: number, { level }: Vehicle): number =>
    rules.refitPower(attack, health, kind, level ?? 0);

  /** Amounts that a vehicle adds to the attributes of its partner, by attribute type. */
  static getVehicleAttr(id: Id): Dictionary<FightAttrShowVO> {
    const given = Dictionary.create<FightAttrShowVO>();
    const vehicle = VehicleProxy.re.getVehicleInfoByUniqueId(id);
    for (const [type = 0, value] of vehicle ? rules.vehicleBonuses(vehicle) : []) {
      given.set(type, new FightAttrShowVO(type, value));
    }
    return given;
  }

  // Levels, refits and inscriptions

  static getEnhanceCost = (kind: number, level: number, target = -1): ItemVO[] =>
    ItemUtils.goods2itemList(rules.levelsCost(kind, level, target < 0 ? level + 1 : target));

  static getMaxEnhanceLevel = (kind: number): number => rules.levelCap(kind, GlobalData.player.level);

  static isAluminiumEnough = (kind: number, level: number, target = -1): boolean =>
    ItemUtils.isCostEnough(VehicleUtil.getEnhanceCost(kind, level, target));

  static canRefit = rules.canRefit;
  static getRefitItemNum = (): number => ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.RefitItem);

  static canActiveEcho(id: Id): boolean {
    const vehicle = VehicleProxy.re.getVehicleInfoByUniqueId(id);
    return vehicle !== null && rules.canActivateEcho(vehicle);
  }

  static getEpigraphTypeName = (part: number): string => Language.VehicleEpigraphTypeName[part - 1] ?? '';
  static getEpigraphTypeIcon = (part: number): string => ICONS[part] ?? '';
  static getEpigraphOrderBg = (order: number): string => `ui/vehicle/btn_chm_0${order + 1}.png`;

  // Names, order and pictures

  static getQualityPath = (quality: number): string => `ui/vehicle/chm_img_${25 + quality}.png`;
  static getOrderName = (order: number): string => Language[ORDERS[order - 1] ?? 'p162'];
  static getVehicleByOrder = (order: number): VehicleRef[] => VehicleRefMgr.it.ofOrder(order);
  static getOwnerName = (talent: number): string => TalentProxy.re.getTalentInfoVO(talent)?.ref.name ?? '';
  static getOwnerOrder = (talent: number): number => TalentProxy.re.getTalentInfoVO(talent)?.ref.order ?? 1;

  /**
   * Comparator for lists of vehicles: vehicles that partners use come before idle ones. Within both groups, the highest
   * grade comes first, then the most stars, then the highest power.
   */
  static sortResult(a: Vehicle, b: Vehicle): number {
    const [first, second] = [a, b].map((one) => VehicleRefMgr.it.getVehicleRefById(one.itemRefId ?? 0));
    return (
      Number(rules.isIdle(a)) - Number(rules.isIdle(b)) ||
      (second?.order ?? 0) - (first?.order ?? 0) ||
      (second?.quality ?? 0) - (first?.quality ?? 0) ||
      rules.power(b.itemRefId ?? 0, b) - rules.power(a.itemRefId ?? 0, a)
    );
  }

  static putContainer(kind: number, box: Node, scale = 1): void {
    const moves = VehicleRefMgr.it.getVehicleRefById(kind)?.showSpine === 1;
    const skeleton = moves ? `ui/vehicle/vehicle/spine/${kind}.sk` : undefined;
    showCompanion(box, { skin: PathUtil.getVehiclePath(kind), width: 320, height: 260, skeleton }, scale);
  }

  /** Background of a vehicle: a quay for boats, a street for all others. */
  static getGround(kind: number): string {
    return `bg/${VehicleRefMgr.it.getVehicleRefById(kind)?.onWater ? 'quay' : 'street'}-day.jpg`;
  }

  // Opening the vehicle views

  /**
   * Opens the garage. If the garage is still locked, a tip says when it unlocks. `caller` is the name of the calling
   * view.
   */
  static showVehicleGarageView(caller: string, tap?: PointerEvent): boolean {
    return GetWayMgr.it.pushMediatorOfId(eOpenRefId.vehicle, [caller], tap);
  }

  static showVehicleDetailView(id: Id): void {
    const vehicle = VehicleProxy.re.getVehicleInfoByUniqueId(id);
    const row = VehicleRefMgr.it.getVehicleRefById(vehicle?.itemRefId ?? 0);
    if (vehicle && row) ViewMgr.it.push('VehicleDetailView', [VehicleDetailViewType.ENHANCE, row, vehicle]);
  }

  /** Shows the details of a type of vehicle, whether the player owns one or not. */
  static showVehicleDetailViewByItemId(kind: number): void {
    const row = VehicleRefMgr.it.getVehicleRefById(kind);
    if (row) ViewMgr.it.push('VehicleDetailView', [VehicleDetailViewType.INFO, row]);
  }

  static showVehicleRefitView(id: Id): void {
    const vehicle = checkVehicleLevel(id, 'VEHICLE_TURNING_LEVEL_LIMIT', Language.p805);
    if (vehicle) ViewMgr.it.push('VehicleRefitView', [rowOf(vehicle), vehicle]);
  }

  static showVehicleEpigraphView(id: Id): void {
    const vehicle = checkVehicleLevel(id, 'VEHICLE_INSCRIPTION_LEVEL_LIMIT', Language.p920);
    if (vehicle) ViewMgr.it.push('VehicleEpigraphView', [VehicleDetailViewType.ENHANCE, rowOf(vehicle), vehicle]);
  }

  // Choosing a vehicle for a partner, or a partner for a vehicle

  /**
   * Lets the player choose a vehicle for a partner, and calls `chosen` with the vehicle's id. Set `isFirst` if the
   * partner has no vehicle yet.
   */
  static showVehicleSelectView(talent: number, chosen: (id: number) => void, isFirst = false): void {
    ViewMgr.it.push('VehicleListView', [talent, chosen, isFirst]);
  }

  static selectVehicleAndEquip(talent: number, control: Node): void {
    const equip = (id: number) =>
      void submit(control, () => VehicleProxy.re.requestVehiclePutOnOrTakeOff(talent, id, true));
    VehicleUtil.showVehicleSelectView(talent, equip, true);
  }

  /** Lets the player choose a partner for an idle vehicle. */
  static selectTalentAndEquip(id: Id, button: Node): void {
    const equip = (talent: number): void => {
      if (talent > 0) void submit(button, () => VehicleProxy.re.requestVehiclePutOnOrTakeOff(talent, id, true));
    };
    pushView(button, 'VehicleSelectTalentView', [equip]);
  }
}

const rowOf = ({ itemRefId }: CmdVehicleInfoVO): VehicleRef => VehicleRefMgr.it.getVehicleRefById(itemRefId)!;

/**
 * Returns the vehicle if its level is high enough. If the level is too low, shows `text` as a tip and returns null.
 * `limit` is the id of the required level in the table `ConstantRef`.
 */
function checkVehicleLevel(id: Id, limit: string, text: string): CmdVehicleInfoVO | null {
  const vehicle = VehicleProxy.re.getVehicleInfoByUniqueId(id);
  const level = getConstantRefNumber(limit);
  if (!vehicle || vehicle.level >= level) return vehicle;
  gameHooks.showTips(StringUtil.format(text, level));
  return null;
}
