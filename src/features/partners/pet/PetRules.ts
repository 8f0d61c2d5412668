import { type Goods, mergeGoods, parseRewards } from '#data/item/rewardText';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import {
  type AttributeTriple,
  type AttributeType,
  attributePower,
  attributeTypes,
  lastTripleOfEachType,
  scaledAttributeValue,
} from '#features/partners/fight/AttributeRules';
import { eAttributeType } from '#framework/enums/talents';
import type { MessageBody } from '#protocol/message';
import type { CmdPetInfoVO } from '#protocol/net';
import * as tables from './tables';

/** A player's pet, as the local server saves it and as messages contain it. */
export type Pet = MessageBody<CmdPetInfoVO>;
/** Row of `petSoulRef`: prices and limits of soul stone upgrades at one soul level of a pet. */
export type SoulLevel = RowOf<typeof tables.petSoulRef>;

/** Item id of pet food. */
export const PET_FOOD = 200115;

const { operate, minAtk, maxAtk, minHp, maxHp, crit, def } = eAttributeType;

/**
 * Columns of `petSoulRef` with the limits of soul upgrades, by attribute type. Maximum attack and maximum hit points
 * have no column: soul upgrades raise them together with the minimum.
 */
export const SOUL_CAPS = {
  [operate]: 'maxOperate',
  [minAtk]: 'maxAtk',
  [minHp]: 'maxHP',
  [crit]: 'maxCrit',
  [def]: 'maxDef',
} as const;

/** Maximum that injections (upgrades with soul stones) can add to an attribute at the soul level `soul`. */
export const maxInjected = (soul: SoulLevel, type: number): number => {
  const column = SOUL_CAPS[type as keyof typeof SOUL_CAPS];
  return column ? soul[column] : 0;
};

/** Attributes that pets of the kind `id` have at a level, without bonuses from soul and stars. */
export const levelEffects = (id: number, level: number): AttributeTriple[] =>
  lastTripleOfEachType(rows(tables.petLevelRef).get(id, level)?.effect);

/**
 * All attribute bonuses of a pet from its level, soul and stars. If `pet` is missing, returns those of a pet without
 * upgrades.
 */
const effects = (id: number, pet?: Pet | null): AttributeTriple[] => [
  ...levelEffects(id, pet?.level ?? 0),
  ...lastTripleOfEachType(
    (pet?.injectionInfo?.attrs ?? []).map(({ type, value }) => [type ?? 0, Number(value ?? 0), 0]),
  ),
  ...lastTripleOfEachType(rows(tables.petStarRef).get(id, pet?.breakLevel ?? 0)?.effect),
];

/** Attributes of a pet of the kind `id`, including upgrades. Without `pet`, those of a pet without upgrades. */
export function attributes(id: number, pet?: Pet | null): Map<AttributeType, number> {
  const all = effects(id, pet);
  return new Map(attributeTypes.map((type) => [type, scaledAttributeValue(all, type)]));
}

/** Attributes of a pet for display. Attack and hit points have one value each: the maximum is set to the minimum. */
export function shownAttributes(id: number, pet?: Pet | null): Map<AttributeType, number> {
  const all = attributes(id, pet);
  return all.set(maxAtk, all.get(minAtk)!).set(maxHp, all.get(minHp)!);
}

/** Power of a pet: the weighted sum of its attributes. Not rounded, so that similar pets can be compared. */
export const power = (id: number, pet?: Pet | null): number => attributePower(attributes(id, pet));

/** Attribute bonuses that a pet gives to the partner who has the pet. */
export const petBonuses = (pet: Pet): AttributeTriple[] =>
  [...attributes(pet.itemRefId ?? 0, pet)].flatMap(([type, value]) => (value ? [[type, value, 0]] : []));

/** Attribute bonuses that the given pages of the pet book give to all partners. */
export const petBookEffects = (entries: readonly number[]): AttributeTriple[] =>
  entries.flatMap((entry) => lastTripleOfEachType(rows(tables.petBookRef).get(entry)?.effect));

// Maximum levels and upgrade costs

/** Highest level of pets of the kind `id`. */
export const maxPetLevel = (id: number): number => rows(tables.petLevelRef).by('refId', id).length - 1;
/** Highest soul level for pets of the kind `id`. Soul levels raise the limits for upgrades with soul stones. */
export const maxSoulLevel = (id: number): number => rows(tables.petSoulRef).by('refId', id).length - 1;
/** Highest number of stars of pets of the kind `id`. */
export const maxPetStars = (id: number): number => rows(tables.petStarRef).by('refId', id).length - 1;

/** Amount of food that raises a pet of the kind `id` from level `from` to level `to`. */
export function foodForLevels(id: number, from: number, to: number): number {
  let food = 0;
  for (let level = from; level < to; level++) {
    food += parseRewards(rows(tables.petLevelRef).get(id, level)?.cost)[0]?.count ?? 0;
  }
  return food;
}

/** Row of `petSoulRef` for the pet's soul level, with prices and limits of upgrades with soul stones. */
export const soulOf = ({ itemRefId, injectionInfo }: Pet): SoulLevel | undefined =>
  rows(tables.petSoulRef).get(itemRefId ?? 0, injectionInfo?.level ?? 0);

/** Amount that injections (upgrades with soul stones) have added to an attribute of the pet. */
export const injectedAmount = ({ injectionInfo }: Pet, type: number): number =>
  Number(injectionInfo?.attrs?.find((attr) => attr.type === type)?.value ?? 0);

/** Types of the attributes that injections can still raise at the pet's current soul level. */
export function injectableAttributes(pet: Pet): number[] {
  const soul = soulOf(pet);
  const types = rows(tables.petRef).get(pet.itemRefId ?? 0)?.attrId ?? [];
  return soul ? types.filter((type) => injectedAmount(pet, type) < maxInjected(soul, type)) : [];
}

/** Total price for upgrading a pet from 0 stars to `star` stars. */
export const starsCost = (id: number, star: number): Goods[] =>
  mergeGoods(
    rows(tables.petStarRef)
      .by('refId', id)
      .filter((row) => row.star < star)
      .flatMap(({ cost }) => parseRewards(cost)),
  );

/** Items that the player gets back for resetting a pet, including the pets that were spent on its stars. */
export function petRefund({ itemRefId, level, breakLevel, injectionInfo }: Pet): Goods[] {
  const id = itemRefId ?? 0;
  const soul = (injectionInfo?.cost ?? []).map((one) => ({ id: one.itemRefId ?? 0, count: Number(one.count ?? 0) }));
  const food = { id: PET_FOOD, count: foodForLevels(id, 0, level ?? 0) };
  return mergeGoods([...soul, ...starsCost(id, breakLevel ?? 0), food]).filter(({ count }) => count > 0);
}

/** Whether a pet has no upgrades and no partner. Only such pets can be sold, or spent on another pet's stars. */
export const isIdle = (pet: Pet): boolean => !pet.talentRefId && petRefund(pet).length === 0;
