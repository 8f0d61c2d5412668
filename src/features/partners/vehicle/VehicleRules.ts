import { type Goods, mergeGoods, parseRewards } from '#data/item/rewardText';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { playerLevelRef } from '#data/ref/tables/tables';
import {
  type AttributeTriple,
  type AttributeType,
  amountOf,
  attributeTypes,
  lastOfEach,
  ownValue,
  refitGroupOf,
  weigh,
} from '#features/partners/fight/AttributeRules';
import { eAttributeType } from '#framework/enums/talents';
import type { Body } from '#protocol/message';
import type { CmdVehicleInfoVO, CmdVehicleRefinementAttrType, CmdVehicleRefinementVO } from '#protocol/net';
import * as tables from './tables';

/** A vehicle as the server keeps it. */
export type Vehicle = Body<CmdVehicleInfoVO>;
export type InscriptionStep = RowOf<typeof tables.vehicleInscriptionLevelRef>;
export type EchoStage = RowOf<typeof tables.vehicleInscriptionRef>;
type Refit = readonly Body<CmdVehicleRefinementVO>[] | null | undefined;

const MONEY = 100001;
const { operate, minAtk, maxAtk, minHp, maxHp, crit, def } = eAttributeType;

export const isIdle = ({ talentRefId }: Vehicle): boolean => !talentRefId;

// What it gives

export const levelEffects = (id: number, level: number): AttributeTriple[] =>
  lastOfEach(rows(tables.vehicleLevelRef).get(id, level)?.effect);

/** Percent that a refit adds. */
export const refitOf = (refit: Refit, group: CmdVehicleRefinementAttrType | 0): number =>
  (refit ?? []).reduce((sum, { attr, value }) => (attr === group ? sum + (value ?? 0) : sum), 0);

const gained = new WeakMap<InscriptionStep, readonly AttributeTriple[]>();

/** All that a part gained from its first step up to this one. */
export function gainedBy(step: InscriptionStep): readonly AttributeTriple[] {
  const known = gained.get(step);
  if (known) return known;
  const all = stepsTo(step).flatMap(({ effect }) => lastOfEach(effect));
  const sums = [...new Set(all.map(([type = 0]) => type))].map((type) => {
    const { attrNum, tenThousand } = amountOf(all, type);
    return [type, attrNum, tenThousand];
  });
  gained.set(step, sums);
  return sums;
}

export const inscriptionEffects = (vehicle: Vehicle): AttributeTriple[] =>
  stepsOf(vehicle).flatMap((step) => gainedBy(step));

/** A vehicle's own attributes at a level; what nobody owns has neither refit nor inscriptions. */
export function attributes(id: number, level: number, vehicle?: Vehicle | null): Map<AttributeType, number> {
  const scaled = [...levelEffects(id, level), ...(vehicle ? echoEffects(vehicle) : [])];
  const carved = vehicle ? inscriptionEffects(vehicle) : [];
  return new Map(
    attributeTypes.map((type) => {
      const refit = refitOf(vehicle?.refinementVO, refitGroupOf(type));
      return [type, (ownValue(scaled, type) * (100 + refit)) / 100 + ownValue(carved, type)];
    }),
  );
}

export function power(id: number, vehicle?: Vehicle | null): number {
  if (vehicle) return Math.floor(weigh(attributes(id, vehicle.level ?? 0, vehicle)));
  return Math.floor(weigh(new Map(levelEffects(id, 0).map(([type = 0, value = 0]) => [type, value]))));
}

/** What a partner has of one attribute: the echo and the ratios of levels count only for the vehicle's own power. */
export function given(type: number, id: number, level: number, vehicle?: Vehicle | null): number {
  const group = refitGroupOf(type);
  const own = group ? amountOf(levelEffects(id, level), type).attrNum : 0;
  const carved = vehicle && type !== operate ? ownValue(inscriptionEffects(vehicle), type) : 0;
  return (own * (100 + refitOf(vehicle?.refinementVO, group))) / 100 + carved;
}

/** What it gives the partner who has it. */
export const forPartner = (vehicle: Vehicle): AttributeTriple[] =>
  [operate, minAtk, maxAtk, minHp, maxHp, crit, def].map((type) => [
    type,
    given(type, vehicle.itemRefId ?? 0, vehicle.level ?? 0, vehicle),
    0,
  ]);

/** What other percentages would add to its power. Business doesn't count here. */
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
  return Math.floor(weigh(new Map(changes)));
}

// Levels

/** As far as the player's own level lets it rise. */
export const levelCap = (id: number, playerLevel: number): number =>
  Math.min(
    rows(tables.vehicleRef).get(id)?.maxEnhanceLevel ?? 0,
    rows(playerLevelRef).get(playerLevel)?.maxVehicleLevel ?? 0,
  );

export const levelsCost = (id: number, from: number, to: number): Goods[] =>
  mergeGoods(
    Array.from({ length: Math.max(0, to - from) }, (_, i) => rows(tables.vehicleLevelRef).get(id, from + i)).flatMap(
      (row) => parseRewards(row?.cost),
    ),
  );

/** All that a reset pays back. A refit stays. */
export const refund = (vehicle: Vehicle): Goods[] =>
  mergeGoods([...levelsCost(vehicle.itemRefId ?? 0, 0, vehicle.level ?? 0), ...inscriptionMaterials(vehicle)]);

// Inscriptions

const inscriptionRow = (refId: number | null | undefined): InscriptionStep | undefined =>
  rows(tables.vehicleInscriptionLevelRef).get(refId ?? 0);

/** Where each part stands. */
const stepsOf = ({ inscriptions }: Vehicle): InscriptionStep[] =>
  (inscriptions ?? []).flatMap(({ refId }) => inscriptionRow(refId) ?? []);

export const stepOf = (vehicle: Vehicle, part: number): InscriptionStep | undefined =>
  stepsOf(vehicle).find(({ partId }) => partId === part);

const stepBefore = ({ refId }: InscriptionStep): InscriptionStep | undefined =>
  rows(tables.vehicleInscriptionLevelRef).by('nextId', refId)[0];

/** The steps of a part up to one of them. */
function stepsTo(step: InscriptionStep): InscriptionStep[] {
  const steps = [step];
  for (let before = stepBefore(step); before; before = stepBefore(before)) steps.unshift(before);
  return steps;
}

/** Of the next step. Only the first thing that the table names counts. */
export const stepCost = ({ cost }: InscriptionStep): Goods[] =>
  parseRewards(cost)
    .slice(0, 1)
    .map(({ id, count }) => ({ id, count }));

/** What the inscriptions took: the price of a step stands in the row before it. */
export const inscriptionMaterials = (vehicle: Vehicle): Goods[] =>
  mergeGoods(
    stepsOf(vehicle)
      .flatMap((step) => stepsTo(step).slice(0, -1))
      .flatMap(stepCost),
  );

// The echo of its inscriptions

const echoStages = (id: number): readonly EchoStage[] => rows(tables.vehicleInscriptionRef).by('vehicleRefId', id);

export const echoStage = ({ itemRefId, inscriptionEffectLevel }: Vehicle): EchoStage | undefined =>
  echoStages(itemRefId ?? 0).find(({ effectLevel }) => effectLevel === (inscriptionEffectLevel ?? 0));

/** All stages up to one of them add up. */
export const echoEffectsTo = ({ vehicleRefId, order }: EchoStage): AttributeTriple[] =>
  echoStages(vehicleRefId)
    .filter((stage) => stage.order <= order)
    .flatMap(({ effect }) => lastOfEach(effect));

export function echoEffects(vehicle: Vehicle): AttributeTriple[] {
  const stage = echoStage(vehicle);
  return stage ? echoEffectsTo(stage) : [];
}

/** So many inscriptions have reached a stage, of so many. */
export function echoProgress(vehicle: Vehicle, { order }: EchoStage): { readonly count: number; readonly all: number } {
  const steps = stepsOf(vehicle);
  return { count: steps.filter((step) => step.order >= order).length, all: steps.length };
}

/** The first stage is there from the start. */
export const isEchoActive = ({ inscriptionEffectLevel }: Vehicle, { order }: EchoStage): boolean =>
  order <= (inscriptionEffectLevel ?? 0) + 1;

/** All its inscriptions have reached a stage that is still silent. */
export function canActivate(vehicle: Vehicle, stage: EchoStage): boolean {
  const { count, all } = echoProgress(vehicle, stage);
  return !isEchoActive(vehicle, stage) && all > 0 && count === all;
}

export const canEcho = (vehicle: Vehicle): boolean =>
  echoStages(vehicle.itemRefId ?? 0).some((stage) => canActivate(vehicle, stage));

// Refits

export const canRefit = (id: number): boolean => rows(tables.vehicleRefinementConsumeRef).get(id) !== undefined;

export const MOST_LOCKS = 2;

/** Of one draw, with the groups that are locked now. */
export function refitCost({ itemRefId, refinementVO }: Vehicle): Goods[] {
  const locks = (refinementVO ?? []).filter(({ lock }) => lock).length;
  const costs =
    rows(tables.vehicleRefinementConsumeRef)
      .get(itemRefId ?? 0)
      ?.cost.split('#') ?? [];
  return parseRewards(costs[Math.min(locks, costs.length - 1)]).map(({ id, count }) => ({ id, count }));
}

// Production

/** What one needs: so many vehicles of a lower kind, and money. All 0 for what can't be built. */
export interface Recipe {
  readonly id: number;
  readonly num: number;
  readonly money: number;
}

export function recipeOf(id: number): Recipe {
  const goods = parseRewards(rows(tables.vehicleComposeRef).get(id)?.consumeGoods);
  const material = goods.find((one) => rows(tables.vehicleRef).get(one.id));
  const money = goods.find((one) => one.id === MONEY);
  return { id: material?.id ?? 0, num: material?.count ?? 0, money: money?.count ?? 0 };
}

/** How many can be built at once. */
export function mostToBuild(id: number, idleOf: (id: number) => number, money: number): number {
  const recipe = recipeOf(id);
  if (!recipe.id || !recipe.num) return 0;
  const paid = recipe.money > 0 ? Math.floor(money / recipe.money) : Number.POSITIVE_INFINITY;
  return Math.min(Math.floor(idleOf(recipe.id) / recipe.num), paid);
}

export interface Plan {
  /** What is there at the end; also kinds of which everything went on into better ones. */
  readonly built: ReadonlyMap<number, number>;
  /** Idle ones that go into it. */
  readonly spent: ReadonlyMap<number, number>;
  readonly money: number;
}

/** Builds as many of each target as can be, in their order; what is built may go into the next one. */
export function quickPlan(targets: readonly number[], idleOf: (id: number) => number): Plan {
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
