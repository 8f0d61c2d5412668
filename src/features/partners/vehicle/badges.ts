import { ItemUtils } from '#data/item/ItemUtils';
import { type Badges, badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { VehicleEpigraphType } from '#framework/enums/vehicles';
import type { Name } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { CmdCode } from '#protocol/codes';
import type { CmdVehicleInfoVO } from '#protocol/net';
import { VehicleProxy } from './VehicleProxy';
import * as rules from './VehicleRules';
import { VehicleUtil } from './VehicleUtil';

const fnId = eOpenRefId.vehicle;
const { vehicleEpigraph } = eOpenRefId;
const { RefitItem, EPIGRAPH, ALUMINIUM, DOLLAR } = eCURRENCY_INITIAL_TYPE;
const { cl, cx, cj, cz } = VehicleEpigraphType;
const PARTS = [cl, cx, cj, cz];

/** Messages after which the badges are updated, because vehicles, their partners or the line-up may have changed. */
const VEHICLE_CHANGES: readonly Name[] = [
  CmdCode.VehicleInfoList,
  CmdCode.VehiclePutOnOrTakeOff,
  CmdCode.VehicleReset,
  CmdCode.VehicleLevelUp,
  CmdCode.TalentList,
  CmdCode.TalentOnBattle,
  CmdCode.TalentOnBattleBc,
  CmdCode.TalentReset,
];

/** Paths of the badges (red dots) of vehicles and their buttons, for use with `RPMgr`. */
export const RPVehiclePath = {
  ofVehicle: (id: number | string): string => RPPathMgr.p3(RPPathMgr.prePath(fnId), 'Item', id),
  produce: (): string => RPPathMgr.p2(RPPathMgr.prePath(fnId), 'Produce'),
  /** Badge path of the button for refits in the vehicle view. `talent` is the partner who uses the vehicle. */
  refit: (talent: number): string => RPPathMgr.p2(RPTalentPath.talentOnBattleVehiclePath(talent), 'Refit'),
  epigraph: (talent: number): string => RPPathMgr.p2(RPTalentPath.talentOnBattleVehiclePath(talent), 'Epigraph'),
  enhance: (talent: number): string => RPPathMgr.p2(RPTalentPath.talentOnBattleVehiclePath(talent), 'Enhance'),
  change: (talent: number): string => RPPathMgr.p2(RPTalentPath.talentOnBattleVehiclePath(talent), RPPathMgr.None),
};

/**
 * Kind of vehicle upgrade that has a badge. The badge is shown both at the vehicle (`path`) and at the partner who uses
 * the vehicle (`pathOfPartner`).
 */
interface VehicleUpgrade {
  readonly path: string;
  readonly pathOfPartner: string;
  isLit(vehicle: CmdVehicleInfoVO): boolean;
}

interface UpgradeBadgeOptions {
  readonly on?: readonly Name[];
  readonly items?: readonly number[];
  readonly steps: readonly VehicleUpgrade[];
}

/** Creates badges for possible upgrades. They are lit only for vehicles of partners in the line-up. */
function createUpgradeBadges({ on = [], items = [], steps }: UpgradeBadgeOptions): Badges {
  return badges({
    fnId,
    items,
    skin: eRpSkinType.upType,
    on: [...VEHICLE_CHANGES, ...on],
    *lights() {
      const lit = new Set<string>();
      for (const { talentRefId: id, onBattle } of TalentProxy.re.talentInfoVOs) {
        const vehicle = onBattle ? VehicleProxy.re.getVehicleInfoByTalentId(id) : null;
        for (const { path, pathOfPartner, isLit } of steps) {
          const calls = vehicle !== null && isLit(vehicle);
          if (calls) lit.add(RPPathMgr.p2(RPVehiclePath.ofVehicle(Number(vehicle.uniqueId)), path));
          yield [RPPathMgr.p2(RPTalentPath.talentOnBattleVehiclePath(id), pathOfPartner), calls];
        }
      }
      for (const { uniqueId } of VehicleProxy.re.getAllVehicle()) {
        for (const { path } of steps) {
          const own = RPPathMgr.p2(RPVehiclePath.ofVehicle(Number(uniqueId)), path);
          yield [own, lit.has(own)];
        }
      }
    },
  });
}

/** Whether a vehicle can have inscriptions: they are unlocked, and the vehicle's grade and level are high enough. */
export const canInscribe = (vehicle: rules.Vehicle): boolean =>
  gameHooks.functionClosed(vehicleEpigraph) === '' && VehicleProxy.re.takesInscriptions(vehicle);

/** Badges (red dots) of vehicles: an upgrade is possible, a better vehicle is idle, or a new one can be built. */
export const RPVehicleCtrl = {
  refit: createUpgradeBadges({
    on: [CmdCode.VehicleRefinementLock, CmdCode.PlayerBc],
    items: [RefitItem],
    steps: [
      {
        path: 'Refit',
        pathOfPartner: RPPathMgr.p2('Refit', RPPathMgr.ComBtn),
        isLit: (vehicle) =>
          VehicleProxy.re.takesRefits(vehicle) &&
          ItemUtils.isCostEnough(VehicleProxy.re.getRefinementCostItem(vehicle)),
      },
    ],
  }),
  epigraph: createUpgradeBadges({
    on: [CmdCode.VehicleInscriptionLevelUp, NotifyName.FUC_OPEN_NEW],
    items: [EPIGRAPH],
    steps: PARTS.map((part) => ({
      path: RPPathMgr.p2('Epigraph', `Item_${part}`),
      pathOfPartner: RPPathMgr.p2('Epigraph', part),
      isLit: (vehicle) => canInscribe(vehicle) && VehicleProxy.re.isInscriptionCanLvUp(vehicle, part),
    })),
  }),
  echo: createUpgradeBadges({
    on: [CmdCode.VehicleInscriptionLevelUp, CmdCode.VehicleInscriptionEffectLevelUp],
    items: [EPIGRAPH],
    steps: [
      {
        path: RPPathMgr.p2('Epigraph', 'Echo'),
        pathOfPartner: RPPathMgr.p2('Epigraph', 'Echo'),
        isLit: rules.canActivateEcho,
      },
    ],
  }),
  enhance: createUpgradeBadges({
    on: [CmdCode.PlayerBc],
    items: [ALUMINIUM],
    steps: [
      {
        path: 'Enhance',
        pathOfPartner: 'Enhance',
        isLit: ({ itemRefId: kind, level }) =>
          level < VehicleUtil.getMaxEnhanceLevel(kind) && VehicleUtil.isAluminiumEnough(kind, level),
      },
    ],
  }),
  /** Lit if an idle vehicle is available to a partner in the line-up who has no vehicle, or only a weaker one. */
  battle: badges({
    fnId,
    on: [...VEHICLE_CHANGES, CmdCode.VehicleRefinementConfirm],
    itemTypes: [eITEM_TYPE.vehicle],
    lights: () =>
      TalentProxy.re.talentInfoVOs.map(({ talentRefId: id, onBattle }) => {
        const vehicle = VehicleProxy.re.getVehicleInfoByTalentId(id);
        const hasBetter = (): boolean =>
          vehicle ? VehicleProxy.re.isHaveStrongerVehicle(vehicle.uniqueId) : VehicleProxy.re.hasUnclaimedVehicle();
        return [RPVehiclePath.change(id), onBattle && hasBetter()];
      }),
  }),
  produce: badges({
    fnId,
    on: VEHICLE_CHANGES,
    items: [DOLLAR],
    itemTypes: [eITEM_TYPE.vehicle],
    lights: {
      Produce: () => VehicleProxy.re.getAllVehicleOrder().some(VehicleProxy.re.checkOrderVehicleCanProduce),
    },
  }),
};
