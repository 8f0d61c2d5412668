import { type Goods, mergeGoods, parseRewards } from '#data/item/rewardText';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { playerLevelRef } from '#data/ref/tables/tables';
import {
  type AttributeTriple,
  type AttributeType,
  attributePower,
  attributeRefitGroup,
  attributeTypes,
  lastTripleOfEachType,
  scaledAttributeValue,
  sumTriples,
} from '#features/partners/fight/AttributeRules';
import { eAttributeType } from '#framework/enums/talents';
import type { MessageBody } from '#protocol/message';
import type { CmdVehicleInfoVO, CmdVehicleRefinementAttrType, CmdVehicleRefinementVO } from '#protocol/net';
import * as tables from './tables';

/** The player's vehicle, in the form in which the server sends and saves it. */
export type Vehicle = MessageBody<CmdVehicleInfoVO>;
/** Design row for one level of an inscription on a part of a vehicle: its bonus, and the price of the next level. */
export type InscriptionStep = RowOf<typeof tables.vehicleInscriptionLevelRef>;
/** Stage of the echo, a bonus for vehicles whose inscriptions have all reached the same tier. */
export type VehicleEchoStage = RowOf<typeof tables.vehicleInscriptionRef>;
type Refit = readonly MessageBody<CmdVehicleRefinementVO>[] | null | undefined;

const MONEY = 100001;
const { operate, minAtk, maxAtk, minHp, maxHp, crit, def } = eAttributeType;

/** Whether no partner uses the vehicle. */
export const isIdle = ({ talentRefId }: Vehicle): boolean => !talentRefId;

// Attributes and power

/** Attributes of a vehicle of the type `id` at a level, without its refits, inscriptions and echo. */
export const levelEffects = (id: number, level: number): AttributeTriple[] =>
  lastTripleOfEachType(rows(tables.vehicleLevelRef).get(id, level)?.effect);

/** Percentage by which a vehicle's refits (random bonuses) raise a group of attributes. */
export const refitPercent = (refit: Refit, group: CmdVehicleRefinementAttrType | 0): number =>
  (refit ?? []).reduce((sum, { attr, value }) => (attr === group ? sum + (value ?? 0) : sum), 0);

const gained = new WeakMap<InscriptionStep, readonly AttributeTriple[]>();

/** Total bonus of an inscription from its first level up to the level `step`. */
export function inscriptionEffectsTo(step: InscriptionStep): readonly AttributeTriple[] {
  const known = gained.get(step);
  if (known) return known;
  const all = stepsTo(step).flatMap(({ effect }) => lastTripleOfEachType(effect));
  const sums = [...new Set(all.map(([type = 0]) => type))].map((type) => {
    const { attrNum, tenThousand } = sumTriples(all, type);
    return [type, attrNum, tenThousand];
  });
  gained.set(step, sums);
  return sums;
}

/** Total bonus of all inscriptions on a vehicle. */
export const inscriptionEffects = (vehicle: Vehicle): AttributeTriple[] =>
  stepsOf(vehicle).flatMap((step) => inscriptionEffectsTo(step));

/** Attributes of a vehicle at a level. Includes refits, inscriptions and echo if `vehicle` is given. */
export function attributes(id: number, level: number, vehicle?: Vehicle | null): Map<AttributeType, number> {
  const scaled = [...levelEffects(id, level), ...(vehicle ? echoEffects(vehicle) : [])];
  const carved = vehicle ? inscriptionEffects(vehicle) : [];
  return new Map(
    attributeTypes.map((type) => {
      const refit = refitPercent(vehicle?.refinementVO, attributeRefitGroup(type));
      return [type, (scaledAttributeValue(scaled, type) * (100 + refit)) / 100 + scaledAttributeValue(carved, type)];
    }),
  );
}

/** Power of a vehicle, rounded down. Without `vehicle`, the power of a new vehicle of the type `id`. */
export function power(id: number, vehicle?: Vehicle | null): number {
  if (vehicle) return Math.floor(attributePower(attributes(id, vehicle.level ?? 0, vehicle)));
  return Math.floor(attributePower(new Map(levelEffects(id, 0).map(([type = 0, value = 0]) => [type, value]))));
}

/** Amount that a vehicle adds to one attribute of its partner. The echo isn't included. */
export function vehicleBonus(type: number, id: number, level: number, vehicle?: Vehicle | null): number {
  const group = attributeRefitGroup(type);
  const own = group ? sumTriples(levelEffects(id, level), type).attrNum : 0;
  const carved = vehicle && type !== operate ? scaledAttributeValue(inscriptionEffects(vehicle), type) : 0;
  return (own * (100 + refitPercent(vehicle?.refinementVO, group))) / 100 + carved;
}

/** Amounts that a vehicle adds to the attributes of its partner. */
export const vehicleBonuses = (vehicle: Vehicle): AttributeTriple[] =>
  [operate, minAtk, maxAtk, minHp, maxHp, crit, def].map((type) => [
    type,
    vehicleBonus(type, vehicle.itemRefId ?? 0, vehicle.level ?? 0, vehicle),
    0,
  ]);

/** Power that a vehicle gains if refits raise its attack by `attack` percent and its health by `health` percent. */
export function refitPower(attack: number, health: number, id: number, level: number): number {
  const shares = new Map<number, number>([
    [minAtk, attack],
    [maxAtk, attack],
    [minHp, health],
    [maxHp, health],
  ]);
  const changes = levelEffects(id, level).map(
    ([type = 0, value = 0]) => [type, (value * (shares.get(type) ?? 0)) / 100] as const,
  );
  return Math.floor(attributePower(new Map(changes)));
}

// Levels: maximum, price and refund

/** Highest level that a vehicle can reach at the player's current level. */
export const levelCap = (id: number, playerLevel: number): number =>
  Math.min(
    rows(tables.vehicleRef).get(id)?.maxEnhanceLevel ?? 0,
    rows(playerLevelRef).get(playerLevel)?.maxVehicleLevel ?? 0,
  );

/** Total price for raising a vehicle of the type `id` from level `from` to level `to`. */
export const levelsCost = (id: number, from: number, to: number): Goods[] =>
  mergeGoods(
    Array.from({ length: Math.max(0, to - from) }, (_, i) => rows(tables.vehicleLevelRef).get(id, from + i)).flatMap(
      (row) => parseRewards(row?.cost),
    ),
  );

/** Materials that the player gets back when a vehicle is reset. The price of refits isn't refunded. */
export const refund = (vehicle: Vehicle): Goods[] =>
  mergeGoods([...levelsCost(vehicle.itemRefId ?? 0, 0, vehicle.level ?? 0), ...inscriptionMaterials(vehicle)]);

// Inscriptions: bonuses on the parts of a vehicle, which the player can upgrade

const inscriptionRow = (refId: number | null | undefined): InscriptionStep | undefined =>
  rows(tables.vehicleInscriptionLevelRef).get(refId ?? 0);

/** Current level of the inscription on each part of the vehicle. */
const stepsOf = ({ inscriptions }: Vehicle): InscriptionStep[] =>
  (inscriptions ?? []).flatMap(({ refId }) => inscriptionRow(refId) ?? []);

/** Current level of the inscription on one part of the vehicle. */
export const inscriptionOf = (vehicle: Vehicle, part: number): InscriptionStep | undefined =>
  stepsOf(vehicle).find(({ partId }) => partId === part);

const stepBefore = ({ refId }: InscriptionStep): InscriptionStep | undefined =>
  rows(tables.vehicleInscriptionLevelRef).by('nextId', refId)[0];

/** Levels of an inscription from the first one up to `step`. */
function stepsTo(step: InscriptionStep): InscriptionStep[] {
  const steps = [step];
  for (let before = stepBefore(step); before; before = stepBefore(before)) steps.unshift(before);
  return steps;
}

/** Price of the next level of an inscription. Only the first item in the table cell counts. */
export const inscriptionCost = ({ cost }: InscriptionStep): Goods[] =>
  parseRewards(cost)
    .slice(0, 1)
    .map(({ id, count }) => ({ id, count }));

/** Materials spent so far on a vehicle's inscriptions, without the price of the next level. */
export const inscriptionMaterials = (vehicle: Vehicle): Goods[] =>
  mergeGoods(
    stepsOf(vehicle)
      .flatMap((step) => stepsTo(step).slice(0, -1))
      .flatMap(inscriptionCost),
  );

// Echo: a bonus for vehicles whose inscriptions have all reached the same tier

const echoStages = (id: number): readonly VehicleEchoStage[] =>
  rows(tables.vehicleInscriptionRef).by('vehicleRefId', id);

/** Highest active echo stage of a vehicle; undefined if the vehicle can't have an echo. */
export const activeEchoStage = ({ itemRefId, inscriptionEffectLevel }: Vehicle): VehicleEchoStage | undefined =>
  echoStages(itemRefId ?? 0).find(({ effectLevel }) => effectLevel === (inscriptionEffectLevel ?? 0));

/** Total bonus of an echo stage and all stages before it. */
export const echoEffectsTo = ({ vehicleRefId, order }: VehicleEchoStage): AttributeTriple[] =>
  echoStages(vehicleRefId)
    .filter((stage) => stage.order <= order)
    .flatMap(({ effect }) => lastTripleOfEachType(effect));

/** Total bonus of a vehicle's active echo stages. */
export function echoEffects(vehicle: Vehicle): AttributeTriple[] {
  const stage = activeEchoStage(vehicle);
  return stage ? echoEffectsTo(stage) : [];
}

/** Number of inscriptions that are high enough for an echo stage (`count`), and number of all inscriptions (`all`). */
export function echoProgress(
  vehicle: Vehicle,
  { order }: VehicleEchoStage,
): { readonly count: number; readonly all: number } {
  const steps = stepsOf(vehicle);
  return { count: steps.filter((step) => step.order >= order).length, all: steps.length };
}

/** Whether an echo stage is active. The first stage is active from the beginning. */
export const isEchoActive = ({ inscriptionEffectLevel }: Vehicle, { order }: VehicleEchoStage): boolean =>
  order <= (inscriptionEffectLevel ?? 0) + 1;

/** Whether the player can activate an echo stage: all inscriptions are high enough, and the stage isn't active yet. */
export function isEchoReady(vehicle: Vehicle, stage: VehicleEchoStage): boolean {
  const { count, all } = echoProgress(vehicle, stage);
  return !isEchoActive(vehicle, stage) && all > 0 && count === all;
}

export const canActivateEcho = (vehicle: Vehicle): boolean =>
  echoStages(vehicle.itemRefId ?? 0).some((stage) => isEchoReady(vehicle, stage));

// Refits: random percentage bonuses for groups of attributes

/** Whether refits are possible for vehicles of the type `id`. */
export const canRefit = (id: number): boolean => rows(tables.vehicleRefinementConsumeRef).get(id) !== undefined;

/** Maximum number of attribute groups that the player can lock, so that the next refits keep their bonuses. */
export const MAX_LOCKED_GROUPS = 2;

/** Price of one refit. Rises with each attribute group that the player has locked to keep its bonus. */
export function refitCost({ itemRefId, refinementVO }: Vehicle): Goods[] {
  const locks = (refinementVO ?? []).filter(({ lock }) => lock).length;
  const costs =
    rows(tables.vehicleRefinementConsumeRef)
      .get(itemRefId ?? 0)
      ?.cost.split('#') ?? [];
  return parseRewards(costs[Math.min(locks, costs.length - 1)]).map(({ id, count }) => ({ id, count }));
}

// Production

/** Price of building a vehicle: `num` vehicles of the type `id`, and money. All 0 if the vehicle can't be built. */
export interface Recipe {
  readonly id: number;
  readonly num: number;
  readonly money: number;
}

/** Price of building a vehicle of the type `id`. */
export function recipeOf(id: number): Recipe {
  const goods = parseRewards(rows(tables.vehicleComposeRef).get(id)?.consumeGoods);
  const material = goods.find((one) => rows(tables.vehicleRef).get(one.id));
  const money = goods.find((one) => one.id === MONEY);
  return { id: material?.id ?? 0, num: material?.count ?? 0, money: money?.count ?? 0 };
}

/** Number of vehicles of a type that can be built with `money` and the player's idle vehicles (`idleOf`). */
export function maxBuildCount(id: number, idleOf: (id: number) => number, money: number): number {
  const recipe = recipeOf(id);
  if (!recipe.id || !recipe.num) return 0;
  const paid = recipe.money > 0 ? Math.floor(money / recipe.money) : Number.POSITIVE_INFINITY;
  return Math.min(Math.floor(idleOf(recipe.id) / recipe.num), paid);
}

export interface ProductionPlan {
  /** Number of new vehicles by type. The number is 0 if all new vehicles of a type are used up to build better ones. */
  readonly built: ReadonlyMap<number, number>;
  /** Number of existing vehicles that are used up to build new ones, by type. */
  readonly spent: ReadonlyMap<number, number>;
  readonly money: number;
}

/** Plans to build as many vehicles of the types `targets` as possible, in this order. New vehicles can be used up. */
export function planProduction(targets: readonly number[], idleOf: (id: number) => number): ProductionPlan {
  const built = new Map<number, number>();
  const spent = new Map<number, number>();
  let money = 0;
  for (const target of targets) {
    const recipe = recipeOf(target);
    if (!recipe.id || !recipe.num) continue;
    const used = spent.get(recipe.id) ?? 0;
    const idle = idleOf(recipe.id) - used;
    const planned = built.get(recipe.id) ?? 0;
    const count = Math.floor((idle + planned) / recipe.num);
    if (count <= 0) continue;
    const needed = count * recipe.num;
    built.set(target, (built.get(target) ?? 0) + count);
    money += recipe.money * count;
    spent.set(recipe.id, used + Math.min(idle, needed));
    if (planned > 0) built.set(recipe.id, planned - Math.max(0, needed - idle));
  }
  return { built, spent, money };
}
