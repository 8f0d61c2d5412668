import { type Goods, mergeGoods, parseRewards } from '#data/item/rewardText';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import {
  type AttributeTriple,
  type AttributeType,
  attributePower,
  attributeTypes,
  lastOfEachType,
  scaledValue,
} from '#features/partners/fight/AttributeRules';
import { eAttributeType } from '#framework/enums/talents';
import type { MessageBody } from '#protocol/message';
import type { CmdPetInfoVO } from '#protocol/net';
import * as tables from './tables';

/** Pet in the form that the server sends and saves. */
export type Pet = MessageBody<CmdPetInfoVO>;
export type SoulLevel = RowOf<typeof tables.petSoulRef>;

/** Item id of pet food. */
export const FOOD = 200115;

const { operate, minAtk, maxAtk, minHp, maxHp, crit, def } = eAttributeType;

/**
 * Columns of `petSoulRef` with the maximum that injections can add to an attribute. Attack and hit points are listed
 * under their minimum.
 */
export const SOUL_CAPS = {
  [operate]: 'maxOperate',
  [minAtk]: 'maxAtk',
  [minHp]: 'maxHP',
  [crit]: 'maxCrit',
  [def]: 'maxDef',
} as const;

export const maxInjected = (soul: SoulLevel, type: number): number => {
  const column = SOUL_CAPS[type as keyof typeof SOUL_CAPS];
  return column ? soul[column] : 0;
};

// Attributes

export const levelEffects = (id: number, level: number): AttributeTriple[] =>
  lastOfEachType(rows(tables.petLevelRef).get(id, level)?.effect);

/** Bonuses from level, soul and stars. Without `pet`, those of a new pet. */
const effects = (id: number, pet?: Pet | null): AttributeTriple[] => [
  ...levelEffects(id, pet?.level ?? 0),
  ...lastOfEachType((pet?.injectionInfo?.attrs ?? []).map(({ type, value }) => [type ?? 0, Number(value ?? 0), 0])),
  ...lastOfEachType(rows(tables.petStarRef).get(id, pet?.breakLevel ?? 0)?.effect),
];

export function attributes(id: number, pet?: Pet | null): Map<AttributeType, number> {
  const all = effects(id, pet);
  return new Map(attributeTypes.map((type) => [type, scaledValue(all, type)]));
}

/**
 * Attributes as shown to the player. Pets have one value for attack and one for hit points: the minimum, since
 * injections may list only that.
 */
export function shownAttributes(id: number, pet?: Pet | null): Map<AttributeType, number> {
  const all = attributes(id, pet);
  return all.set(maxAtk, all.get(minAtk)!).set(maxHp, all.get(minHp)!);
}

/** Not rounded, so that similar pets can be compared. */
export const power = (id: number, pet?: Pet | null): number => attributePower(attributes(id, pet));

/** Bonuses for the partner who has the pet. */
export const partnerBonuses = (pet: Pet): AttributeTriple[] =>
  [...attributes(pet.itemRefId ?? 0, pet)].flatMap(([type, value]) => (value ? [[type, value, 0]] : []));

/** Bonuses of pages in the pet book, for every partner. */
export const bookEffects = (entries: readonly number[]): AttributeTriple[] =>
  entries.flatMap((entry) => lastOfEachType(rows(tables.petBookRef).get(entry)?.effect));

// Food, soul and stars

export const levelCap = (id: number): number => rows(tables.petLevelRef).by('refId', id).length - 1;
export const soulCap = (id: number): number => rows(tables.petSoulRef).by('refId', id).length - 1;
export const starCap = (id: number): number => rows(tables.petStarRef).by('refId', id).length - 1;

export function levelsCost(id: number, from: number, to: number): number {
  let food = 0;
  for (let level = from; level < to; level++) {
    food += parseRewards(rows(tables.petLevelRef).get(id, level)?.cost)[0]?.count ?? 0;
  }
  return food;
}

export const soulOf = ({ itemRefId, injectionInfo }: Pet): SoulLevel | undefined =>
  rows(tables.petSoulRef).get(itemRefId ?? 0, injectionInfo?.level ?? 0);

export const injected = ({ injectionInfo }: Pet, type: number): number =>
  Number(injectionInfo?.attrs?.find((attr) => attr.type === type)?.value ?? 0);

/** Attributes that injections can still raise at the current soul level. */
export function injectableAttributes(pet: Pet): number[] {
  const soul = soulOf(pet);
  const types = rows(tables.petRef).get(pet.itemRefId ?? 0)?.attrId ?? [];
  return soul ? types.filter((type) => injected(pet, type) < maxInjected(soul, type)) : [];
}

/** Total price of all stars up to `star`. */
export const starsCost = (id: number, star: number): Goods[] =>
  mergeGoods(
    rows(tables.petStarRef)
      .by('refId', id)
      .filter((row) => row.star < star)
      .flatMap(({ cost }) => parseRewards(cost)),
  );

/** Materials that a reset returns, including pets that were spent on stars. */
export function refund({ itemRefId, level, breakLevel, injectionInfo }: Pet): Goods[] {
  const id = itemRefId ?? 0;
  const soul = (injectionInfo?.cost ?? []).map((one) => ({ id: one.itemRefId ?? 0, count: Number(one.count ?? 0) }));
  const food = { id: FOOD, count: levelsCost(id, 0, level ?? 0) };
  return mergeGoods([...soul, ...starsCost(id, breakLevel ?? 0), food]).filter(({ count }) => count > 0);
}

/** Whether a pet has no owner and no upgrades. Only such pets can be sold, or spent on the stars of another one. */
export const isIdle = (pet: Pet): boolean => !pet.talentRefId && refund(pet).length === 0;
