import { playerLevelRef } from '#data/ref/tables/tables';
import { levelToUnlock } from '#features/business/building/BuildingRules';
import { type AttributeTriple, summed } from '#features/partners/fight/AttributeRules';
import * as skills from '#features/partners/talent/SkillRules';
import * as strength from '#features/partners/talent/StrengthRules';
import { type Talent, vipPlaces } from '#features/partners/talent/TalentRules';
import * as tables from '#features/partners/talent/tables';
import { vipLevelRef } from '#features/payments/vip/tables';
import { isFunctionOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eAttributeType } from '#framework/enums/talents';
import { CmdCode } from '#protocol/codes';
import { CmdItemType } from '#protocol/net';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import { items, ownedCount, resolveGoods, tryDeduct, turns } from './goods';
import { recordAction } from './recordAction';
import { loadRows } from './tables';

const TRAINING = 7;
const AUREOLES_FROM = 60;

const people = loadRows(tables.talentRef);
const aureoles = loadRows(tables.talentAureoleRef);
const playerLevels = loadRows(playerLevelRef);
const vipLevels = loadRows(vipLevelRef);

export const trainingItems = items.filter(({ effectType }) => effectType === TRAINING);

interface Memory {
  readonly talents: Talent[];
  /** Who sits in each shop's places, 0 for nobody. */
  readonly seats: Record<number, number[]>;
}

const memory = definePlayerState<Memory>(
  'partners',
  () => ({ talents: [], seats: {} }),
  ({ record: { level }, isNeighbour }) => {
    const talents = partnersOfNeighbour(level);
    return isNeighbour ? atWork(talents, level) : { talents };
  },
);

export const talentsOf = (player: Player): readonly Talent[] => memory(player).talents;
export const talentOf = (player: Player, id: number): Talent | undefined =>
  talentsOf(player).find(({ talentRefId }) => talentRefId === id);

/** As she comes, or as a reset leaves her. */
export const fresh = (id: number): Talent => ({
  talentRefId: id,
  level: 1,
  star: 0,
  starRefId: 0,
  qualification: people.get(id)!.qualification,
  onBattle: false,
  buildingRefId: 0,
  proficiencyLevel: 0,
  order: 0,
  trainingInfo: [],
  skillInfos: [1, 2, 3, 4, 5, 6]
    .filter((type) => skills.skillIdOf(id, type))
    .map((skillType) => ({ skillType, level: 1 })),
  aureole: [],
  bookLevel: -1,
});

/** One more every two levels, each as far as somebody gets who plays on without haste. */
function partnersOfNeighbour(level: number): Talent[] {
  const places = playerLevels.get(level)?.maxTalentNum ?? 0;
  const friends = people.filter(({ available }) => available);
  return friends.slice(0, Math.floor(level / 2)).map((row, i) => {
    const star = Math.floor(level / 6);
    const talent = { ...fresh(row.talentId), level: 8 * level, star, starRefId: 5 * star, onBattle: i < places };
    openAureoles(talent);
    return talent;
  });
}

/** In each shop of a neighbour one of her partners helps out. */
function atWork(talents: readonly Talent[], level: number): Partial<Memory> {
  const seats: Record<number, number[]> = {};
  for (const [i, talent] of talents.entries()) {
    const shop = i + 1;
    if (levelToUnlock(shop) >= level) break;
    talent.buildingRefId = shop;
    seats[shop] = [talent.talentRefId!, ...Array(PLACES_A_SHOP - 1).fill(0)];
  }
  return { talents: [...talents], seats };
}

/** Aureoles come one after the other, when the one before is full. */
export function openAureoles(talent: Talent): void {
  const { order } = people.get(talent.talentRefId!)!;
  const rows = aureoles.filter((row) => row.order === order);
  const own = (talent.aureole ??= []);
  const last = own.at(-1);
  const isFull = !last || !rows.some(({ refId, level }) => refId === last.refId && level === last.level! + 1);
  const next = (last?.refId ?? 0) + 1;
  if (talent.level! >= AUREOLES_FROM && isFull && rows.some(({ refId }) => refId === next)) {
    own.push({ refId: next, level: 1 });
  }
}

// Who joins

/** First the answer to what brought her, then she introduces herself. */
const afterAnswer = (tell: () => void): void => void setImmediate(tell);

/** A new partner; false when she is there already. `announce` chooses the moment when the player hears of it. */
export function addPartner(player: Player, id: number, announce = afterAnswer): boolean {
  if (!people.get(id) || talentOf(player, id)) return false;
  const newTalent = fresh(id);
  // Nobody tells a newcomer to fill her line-up, so whoever comes takes a free place of it.
  newTalent.onBattle = isFunctionOpen(player, eOpenRefId.talentFormation) && lineUpOf(player).length < placesOf(player);
  memory(player).talents.push(newTalent);
  recalculatePower(player);
  announce(() => player.tell(CmdCode.TalentActiveBc, { newTalent }));
  recordAction(player, 'partner', 1, id);
  recordAction(player, 'talentLevel', 1, id);
  if (newTalent.onBattle) recordAction(player, 'lineUp', 1, id);
  return true;
}

/** A partner who is won twice brings her tokens instead. */
turns.set(CmdItemType.talentReward, (player, { id, count }) => {
  const extra = count - (addPartner(player, id) ? 1 : 0);
  return extra > 0 ? resolveGoods(people.get(id)?.activeCost ?? '', extra) : [];
});

/** Whoever has all tokens of somebody has a new partner. */
export function callByTokens(player: Player, token?: number): void {
  for (const { talentId, activeCost } of people) {
    const [cost] = resolveGoods(activeCost);
    if (!cost || (token && cost.id !== token) || talentOf(player, talentId)) continue;
    if (ownedCount(player, cost.id) >= cost.count && tryDeduct(player, [cost])) addPartner(player, talentId);
  }
}

// What they are worth

interface Strength {
  readonly power: number;
  readonly attributes: ReadonlyMap<number, number>;
}

/** What other features add to all partners: a feature pushes its own, and calls `recalculatePower` whenever that changes. */
export const strengthens: ((player: Player) => readonly AttributeTriple[])[] = [];
/** The same, where it differs from one to the other. */
export const strengthensOne: ((player: Player, talent: Talent) => readonly AttributeTriple[])[] = [];

const counted = new WeakMap<Player, ReadonlyMap<number, Strength>>();

function strengthsOf(player: Player): ReadonlyMap<number, Strength> {
  const known = counted.get(player);
  if (known) return known;
  const everybody = talentsOf(player);
  const forAll = summed(strengthens.flatMap((strengthen) => strengthen(player)));
  const strengths = new Map(
    everybody.map((talent) => {
      const added = strengthensOne.flatMap((strengthen) => strengthen(player, talent));
      const attributes = strength.attributes(talent, [...strength.bonuses(talent, everybody), ...forAll, ...added]);
      return [talent.talentRefId!, { attributes, power: strength.power(talent, attributes) }];
    }),
  );
  counted.set(player, strengths);
  return strengths;
}

/** Something that makes partners stronger is different now: all are counted anew, and the player is told. */
export function recalculatePower(player: Player): void {
  counted.delete(player);
  if (!player.isOnline) return;
  player.tell(CmdCode.TalentPowerBc, {
    power: powerOf(player),
    talentPowers: [...strengthsOf(player)].map(([talentRefId, { power, attributes }]) => ({
      talentRefId,
      power,
      attr: [...attributes].map(([attr, value]) => ({ attr, value })),
    })),
  });
}

/** Of one partner, or of the whole line-up. */
export function powerOf(player: Player, talent?: number): number {
  const strengths = strengthsOf(player);
  if (talent) return strengths.get(talent)?.power ?? 0;
  return lineUpOf(player).reduce((sum, { talentRefId }) => sum + (strengths.get(talentRefId!)?.power ?? 0), 0);
}

/** Of all partners together. */
export const totalPowerOf = (player: Player): number =>
  [...strengthsOf(player).values()].reduce((sum, { power }) => sum + power, 0);

/** How many partners a player's own level and her VIP level let fight. */
export function placesOf({ record }: Player): number {
  const own = playerLevels.get(record.level)?.maxTalentNum ?? 0;
  const most = Math.max(...playerLevels.map(({ maxTalentNum }) => maxTalentNum));
  return own + vipPlaces(own, most, record.vipLevel, vipLevels)[0];
}

/** Who fights for a player or neighbour. */
export const lineUpOf = (player: Player): Talent[] => talentsOf(player).filter(({ onBattle }) => onBattle);

export const attributesOf = (player: Player, talent: number): ReadonlyMap<number, number> =>
  strengthsOf(player).get(talent)?.attributes ?? new Map();

export const attributeOf = (player: Player, talent: number, type: eAttributeType): number =>
  attributesOf(player, talent).get(type) ?? 0;

// Who works where

export const PLACES_A_SHOP = 4;

export const seatsOf = (player: Player, shop: number): number[] =>
  (memory(player).seats[shop] ??= Array(PLACES_A_SHOP).fill(0));

/** Sits down in a shop, and leaves wherever she was before. With place -1 she only leaves. */
export function seat(player: Player, talent: number, shop = 0, place = -1): void {
  for (const places of Object.values(memory(player).seats)) {
    const at = places.indexOf(talent);
    if (at >= 0) places[at] = 0;
  }
  if (place >= 0) seatsOf(player, shop)[place] = talent;
  for (const one of talentsOf(player)) {
    const at = Object.entries(memory(player).seats).find(([, places]) => places.includes(one.talentRefId!));
    one.buildingRefId = Number(at?.[0] ?? 0);
  }
}

/** What those who sit in a shop add to its income. */
export function partnersIn(player: Player, shop: number): { readonly ratio: number; readonly partners: number } {
  const there = talentsOf(player).filter(({ buildingRefId }) => buildingRefId === shop);
  return {
    ratio: there.reduce((sum, talent) => sum + skills.shopBonus(talent, shop), 0),
    partners: there.reduce(
      (sum, { talentRefId }) => sum + attributeOf(player, talentRefId!, eAttributeType.operate),
      0,
    ),
  };
}
