import { affordableLevels } from '#features/partners/talent/TalentRules';
import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdRankType, type CmdVehicleRefinementVO } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { draw } from '#world/kit/chance';
import {
  addVehicle,
  assignCompanion,
  companions,
  firstInscriptions,
  idleVehicles,
  recalculateOwnerPower,
  removeVehicles,
  requireVehicle,
  sendIdleCompanionCounts,
  vehicleScore,
} from '#world/kit/companions';
import { constantNumber } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, itemVO, MONEY, mergeGoods, ownedCount, refund, tryDeduct } from '#world/kit/goods';
import { defineRankingBoard } from '#world/kit/ranks';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { vehicleInscriptionLevelRef, vehicleRefinementWeightRef } from '../tables';
import * as rules from '../VehicleRules';

const IRON = 200009;
/** Vehicles that the player gets when the garage unlocks. */
const START_VEHICLES = [
  { id: 212021, count: 1 },
  { id: 212011, count: 1 },
];
const DRAWS = [1, 10];

const steps = loadRows(vehicleInscriptionLevelRef);
const chances = loadRows(vehicleRefinementWeightRef);
const refitFrom = constantNumber('VEHICLE_TURNING_LEVEL_LIMIT');
const inscriptionsFrom = constantNumber('VEHICLE_INSCRIPTION_LEVEL_LIMIT');

function requireOwnVehicle(player: Player, id: number | bigint | null | undefined): rules.Vehicle {
  requireFeatureOpen(player, eOpenRefId.vehicle);
  return requireVehicle(player, id ?? 0);
}

type Refit = MessageBody<CmdVehicleRefinementVO>[];

const sumOf = (refit: Refit): number => refit.reduce((sum, { value }) => sum + (value ?? 0), 0);

/** Draws random refit bonuses for the attribute groups that aren't locked. Locked groups keep their bonuses. */
function drawRefit({ refinementVO }: rules.Vehicle): Refit {
  return refinementVO!.map((now) => {
    if (now.lock) return { ...now };
    const [tier] = draw(chances, 1);
    const lowest = chances.find(({ order }) => order === tier!.order - 1)?.count ?? 0;
    return { attr: now.attr, value: lowest + 1 + Math.floor(Math.random() * (tier!.count - lowest)), lock: false };
  });
}

function buyRefits(player: Player, vehicle: rules.Vehicle, count: number): Refit[] {
  if (!rules.canRefit(vehicle.itemRefId!) || vehicle.level! < refitFrom) throw new Refusal('这辆座驾还不能改装');
  if (!DRAWS.includes(count)) throw new Refusal('次数不对');
  const cost = rules.refitCost(vehicle);
  deduct(player, cost);
  let draws = 1;
  while (draws < count && tryDeduct(player, cost)) draws++;
  // Sort the results, so that the best one comes last: the last result is the one that the player can confirm.
  return Array.from({ length: draws }, () => drawRefit(vehicle)).sort((a, b) => sumOf(a) - sumOf(b));
}

/** Removes idle vehicles that are used up to build others, the weakest first, and refunds their upgrades. */
function useUpVehicles(player: Player, kind: number, count: number): void {
  const gone = idleVehicles(player, kind)
    .sort((a, b) => rules.power(kind, a) - rules.power(kind, b))
    .slice(0, count);
  if (gone.length < count) throw new Refusal('闲置的座驾不够');
  removeVehicles(player, gone);
  refund(player, mergeGoods(gone.flatMap(rules.refund)));
}

const idleOf =
  (player: Player) =>
  (kind: number): number =>
    idleVehicles(player, kind).length;

function buildVehicles(player: Player, kind: number, count: number): rules.Vehicle {
  const recipe = rules.recipeOf(kind);
  if (!(Number.isInteger(count) && count >= 1)) throw new Refusal('数量不对');
  if (rules.maxBuildCount(kind, idleOf(player), Number.POSITIVE_INFINITY) < count) throw new Refusal('闲置的座驾不够');
  deduct(player, [{ id: MONEY, count: recipe.money * count }]);
  useUpVehicles(player, recipe.id, recipe.num * count);
  const built = Array.from({ length: count }, () => addVehicle(player, kind));
  sendIdleCompanionCounts(player, [kind]);
  return built.at(-1)!;
}

function buildSelectedTypes(player: Player, kinds: readonly number[]) {
  const targets = [...new Set(kinds)].sort((a, b) => a - b);
  const { built, spent, money } = rules.planProduction(targets, idleOf(player));
  if (money <= 0) throw new Refusal('闲置的座驾不够');
  deduct(player, [{ id: MONEY, count: money }]);
  for (const [kind, count] of spent) useUpVehicles(player, kind, count);
  const won = [...built].flatMap(([id, count]) => (count > 0 ? { id, count } : []));
  for (const { id, count } of won) for (let i = 0; i < count; i++) addVehicle(player, id);
  sendIdleCompanionCounts(player, built.keys());
  return won.map(itemVO);
}

export const requestHandlers: Handlers = {
  [CmdCode.VehicleInfoList]: (player) => ({ vehicleInfos: companions(player).vehicles }),
  [CmdCode.VehicleLevelUp]: (player, { uniqueId, targetLevel }) => {
    const vehicle = requireOwnVehicle(player, uniqueId);
    const kind = vehicle.itemRefId!;
    const level = vehicle.level!;
    const wanted = Math.min(targetLevel, rules.levelCap(kind, player.record.level)) - level;
    if (!(wanted > 0)) throw new Refusal('座驾暂时不能再强化了');
    const costOf = (at: number): number => rules.levelsCost(kind, at, at + 1)[0]?.count ?? 0;
    const reached = level + Math.max(1, affordableLevels(level, wanted, ownedCount(player, IRON), costOf));
    deduct(player, rules.levelsCost(kind, level, reached));
    vehicle.level = reached;
    recordAction(player, 'vehicleLevel', reached - level, kind);
    recalculateOwnerPower(player, vehicle);
    return { uniqueId, level: reached };
  },
  [CmdCode.VehiclePutOnOrTakeOff]: (player, { talentRefId, uniqueId, operatorType }) => {
    const vehicle = requireOwnVehicle(player, uniqueId);
    assignCompanion(player, companions(player).vehicles, vehicle, talentRefId, operatorType);
    if (operatorType) recordAction(player, 'vehicle', 1, vehicle.itemRefId!);
    return { talentRefId, uniqueId, operatorType };
  },
  [CmdCode.VehicleReset]: (player, { uniqueId }) => {
    const vehicle = requireOwnVehicle(player, uniqueId);
    const paid = rules.refund(vehicle);
    if (!rules.isIdle(vehicle)) throw new Refusal('先从伙伴那里收回这辆座驾');
    if (paid.length === 0) throw new Refusal('没有可以返还的东西');
    const inscriptions = firstInscriptions(vehicle.itemRefId!);
    Object.assign(vehicle, { level: 0, inscriptions, inscriptionEffectLevel: 0 });
    return { vehicleInfo: vehicle, reward: refund(player, paid) };
  },

  [CmdCode.VehicleRefinementRandom]: (player, { vehicleEquipmentUniqueId, count }) => {
    const vehicle = requireOwnVehicle(player, vehicleEquipmentUniqueId);
    const draws = buyRefits(player, vehicle, count);
    const refinementVO = draws.at(-1)!;
    vehicle.refinementTemporaryVO = refinementVO;
    const temporary = draws.map((one) => ({ refinementVO: one }));
    return { vehicleEquipmentUniqueId, refinementVO, temporary, count: draws.length };
  },
  [CmdCode.VehicleRefinementLock]: (player, { vehicleEquipmentUniqueId, type, lock }) => {
    const vehicle = requireOwnVehicle(player, vehicleEquipmentUniqueId);
    const all = vehicle.refinementVO ?? [];
    const group = all.find(({ attr }) => attr === type);
    if (!group?.value) throw new Refusal('先改装一次，再锁住喜欢的');
    const others = all.filter((one) => one !== group && one.lock).length;
    if (lock && others >= rules.MAX_LOCKED_GROUPS) throw new Refusal('最多锁住两项');
    group.lock = lock;
    return { vehicleEquipmentUniqueId, type, lock };
  },
  [CmdCode.VehicleRefinementConfirm]: (player, { vehicleEquipmentUniqueId }) => {
    const vehicle = requireOwnVehicle(player, vehicleEquipmentUniqueId);
    const drawn = vehicle.refinementTemporaryVO ?? [];
    if (drawn.length === 0) throw new Refusal('没有新的改装结果');
    // Keep the current locks of the attribute groups: the player may have changed them since the draw.
    vehicle.refinementVO = drawn.map((one) => ({
      ...one,
      lock: vehicle.refinementVO?.find(({ attr }) => attr === one.attr)?.lock ?? false,
    }));
    vehicle.refinementTemporaryVO = [];
    recalculateOwnerPower(player, vehicle);
    return { vehicleEquipmentUniqueId, refinementVO: vehicle.refinementVO, skillRefIds: vehicle.skillRefIds };
  },

  [CmdCode.VehicleInscriptionLevelUp]: (player, { uniqueId, vo }) => {
    const vehicle = requireOwnVehicle(player, uniqueId);
    const now = rules.inscriptionOf(vehicle, vo?.partId ?? 0);
    const next = steps.get(now?.nextId ?? 0);
    const isOpen = isFeatureOpen(player, eOpenRefId.vehicleEpigraph) && vehicle.level! >= inscriptionsFrom;
    if (!now || !next || !isOpen) throw new Refusal('铭文暂时不能再刻了');
    if (next.refId !== vo?.refId) throw new Refusal('铭文要一步一步地刻');
    deduct(player, rules.inscriptionCost(now));
    vehicle.inscriptions!.find(({ partId }) => partId === now.partId)!.refId = next.refId;
    recalculateOwnerPower(player, vehicle);
    return { uniqueId, vo: { partId: now.partId, refId: next.refId } };
  },
  [CmdCode.VehicleInscriptionEffectLevelUp]: (player, { uniqueId }) => {
    const vehicle = requireOwnVehicle(player, uniqueId);
    if (!rules.canActivateEcho(vehicle)) throw new Refusal('四处铭文还没有一起到位');
    vehicle.inscriptionEffectLevel!++;
    return { uniqueId, inscriptionEffectLevel: vehicle.inscriptionEffectLevel };
  },

  [CmdCode.VehicleCompose]: (player, { composeRefId, count }) => {
    requireFeatureOpen(player, eOpenRefId.vehicle);
    return { vehicleInfo: buildVehicles(player, composeRefId, count) };
  },
  [CmdCode.VehicleQuickCompose]: (player, { composeRefId }) => {
    requireFeatureOpen(player, eOpenRefId.vehicle);
    return { reward: buildSelectedTypes(player, composeRefId) };
  },
};

defineRankingBoard(CmdRankType.vehicleScore, vehicleScore);

const welcomed = definePlayerState('vehicles', () => ({ hasFirst: false }));

function grantStartVehicles(player: Player): void {
  const own = welcomed(player);
  if (own.hasFirst || !isFeatureOpen(player, eOpenRefId.vehicle)) return;
  own.hasFirst = true;
  grant(player, START_VEHICLES);
}

export function start(world: World): void {
  world.events.on('entered', grantStartVehicles);
  world.events.on('rose', grantStartVehicles);
}
