import { affordableLevels } from '#features/partners/talent/TalentRules';
import { isFeatureOpen, unlockFeature } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eAttributeType } from '#framework/enums/talents';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, CmdRankType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import {
  assignCompanion,
  companions,
  createPet,
  idlePets,
  petScore,
  recalculateOwnerPower,
  removePets,
  requirePet,
  sendIdleCompanionCounts,
} from '#world/kit/companions';
import { definePlayerState } from '#world/kit/defineState';
import {
  deduct,
  type Goods,
  grant,
  items,
  itemVO,
  mergeGoods,
  ownedCount,
  refund,
  resolveGoods,
  tryDeduct,
} from '#world/kit/goods';
import { recalculatePower } from '#world/kit/partners';
import { defineRankingBoard } from '#world/kit/ranks';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import * as rules from '../PetRules';
import { petBookRef, petRef, petStarRef } from '../tables';

const FIRST_TICKETS = { id: 200114, count: 10 };
const { minAtk, maxAtk, minHp, maxHp } = eAttributeType;
/** Attributes that one injection raises together: minimum and maximum attack, or minimum and maximum hit points. */
const RANGES: Readonly<Record<number, readonly number[]>> = { [minAtk]: [minAtk, maxAtk], [minHp]: [minHp, maxHp] };
const INJECTIONS = [1, 10];

const species = loadRows(petRef);
const stars = loadRows(petStarRef);
const book = loadRows(petBookRef);

// Injections (upgrades of a pet's soul)

/** Amount that one injection adds to an attribute. It equals the gain from the pet's first level. */
function injectionAmount(kind: number, type: number): number {
  const at = (level: number): number => rules.levelEffects(kind, level).find(([of]) => of === type)?.[1] ?? 0;
  return at(1) - at(0);
}

/** Raises one attribute, chosen at random. `hungry` lists the attributes that are still below their limit. */
function raiseRandomAttribute(pet: rules.Pet, hungry: readonly number[]): void {
  const soul = rules.soulOf(pet)!;
  const type = pickRandom(hungry)!;
  const value = Math.min(
    rules.maxInjected(soul, type),
    rules.injectedAmount(pet, type) + injectionAmount(pet.itemRefId!, type),
  );
  const changed = RANGES[type] ?? [type];
  const others = pet.injectionInfo!.attrs!.filter((one) => !changed.includes(one.type!));
  pet.injectionInfo!.attrs = [...others, ...changed.map((one) => ({ type: one, value }))];
}

/**
 * Upgrades a pet's soul once (an "injection") for its price. Returns false if no upgrade is possible. If the player
 * can't pay, throws a refusal for the first injection of a request (`isFirst`), but returns false for later ones.
 */
function inject(player: Player, pet: rules.Pet, isFirst: boolean): boolean {
  const soul = rules.soulOf(pet)!;
  const hungry = rules.injectableAttributes(pet);
  const isRise = hungry.length === 0;
  // When all attributes have reached their limit, the next injection raises the soul level instead. Only the first
  // injection of a request may do this: a request for ten injections mustn't also pay for a soul level.
  if (isRise && (!isFirst || !soul.costNext || pet.level! < soul.needLevel)) return false;
  const cost = resolveGoods(isRise ? soul.costNext : soul.cost);
  if (isFirst) deduct(player, cost);
  else if (!tryDeduct(player, cost)) return false;
  const info = pet.injectionInfo!;
  const paid = (info.cost ?? []).map(({ itemRefId, count }) => ({ id: itemRefId!, count: Number(count) }));
  info.cost = mergeGoods([...paid, ...cost]).map(itemVO);
  if (isRise) info.level!++;
  else raiseRandomAttribute(pet, hungry);
  return true;
}

/**
 * Finds the pets that the player spends on a star of `pet`. Refuses the request if too few pets without upgrades are
 * left.
 */
function requireStarPets(player: Player, pet: rules.Pet, cost: readonly Goods[]): rules.Pet[] {
  return cost.flatMap(({ id, count }) => {
    const kin = idlePets(player, id)
      .filter((one) => one !== pet)
      .slice(0, count);
    if (kin.length < count) throw new Refusal('同伴还不够');
    return kin;
  });
}

const isPet = ({ id }: Goods): boolean => species.get(id) !== undefined;

export const requestHandlers: Handlers = {
  [CmdCode.PetInfo]: (player) => {
    const { pets, found, gifts, entries } = companions(player);
    return { petInfos: pets, petRefIds: found, giftPetRefIds: gifts, bookRefIds: entries };
  },
  [CmdCode.PetLevelUp]: (player, { uniqueId, targetLevel }) => {
    const pet = requirePet(player, uniqueId);
    const kind = pet.itemRefId!;
    const level = pet.level!;
    const wanted = Math.min(targetLevel, rules.maxPetLevel(kind)) - level;
    if (!(wanted > 0)) throw new Refusal('萌宠已经长大了');
    const costOf = (at: number): number => rules.foodForLevels(kind, at, at + 1);
    const reached = level + Math.max(1, affordableLevels(level, wanted, ownedCount(player, rules.PET_FOOD), costOf));
    deduct(player, [{ id: rules.PET_FOOD, count: rules.foodForLevels(kind, level, reached) }]);
    pet.level = reached;
    recordAction(player, 'petLevel', reached - level, kind);
    recalculateOwnerPower(player, pet);
    return { uniqueId, level: reached };
  },
  [CmdCode.PetInject]: (player, { uniqueId, count }) => {
    const pet = requirePet(player, uniqueId);
    if (!INJECTIONS.includes(count)) throw new Refusal('次数不对');
    let done = 0;
    while (done < count && inject(player, pet, done === 0)) done++;
    if (done === 0) throw new Refusal('萌宠的灵气已经满了');
    recalculateOwnerPower(player, pet);
    return { uniqueId, injectionInfo: pet.injectionInfo };
  },
  [CmdCode.PetBreak]: (player, { uniqueId }) => {
    const pet = requirePet(player, uniqueId);
    const cost = resolveGoods(stars.get(pet.itemRefId!, pet.breakLevel!)?.cost ?? '');
    if (cost.length === 0) throw new Refusal('已经满星了');
    const kin = requireStarPets(player, pet, cost.filter(isPet));
    deduct(
      player,
      cost.filter((one) => !isPet(one)),
    );
    pet.breakLevel!++;
    removePets(player, kin);
    recalculateOwnerPower(player, pet);
    return { uniqueId, breakLevel: pet.breakLevel, deletePets: kin.map((one) => Number(one.uniqueId)) };
  },
  [CmdCode.PetReset]: (player, { uniqueId }) => {
    const pet = requirePet(player, uniqueId);
    const paid = rules.petRefund(pet);
    if (pet.talentRefId) throw new Refusal('先从伙伴那里收回这只萌宠');
    if (paid.length === 0) throw new Refusal('没有可以返还的东西');
    Object.assign(pet, createPet(pet.itemRefId!));
    sendIdleCompanionCounts(player, [pet.itemRefId!]);
    return { petInfo: pet, reward: refund(player, paid) };
  },
  [CmdCode.PetPutOnOrTakeOff]: (player, { talentRefId, uniqueId, operatorType }) => {
    const pet = requirePet(player, uniqueId);
    assignCompanion(player, companions(player).pets, pet, talentRefId, operatorType);
    return { talentRefId, uniqueId, operatorType };
  },
  [CmdCode.PetSale]: (player, { uniqueId }) => {
    const sold = [...new Set(uniqueId.map(Number))].map((id) => requirePet(player, id));
    if (sold.length === 0 || !sold.every(rules.isIdle)) throw new Refusal('养过的萌宠舍不得送走');
    removePets(player, sold);
    const price = mergeGoods(sold.flatMap(({ itemRefId }) => resolveGoods(items.get(itemRefId!)?.price ?? '')));
    return { uniqueId: sold.map((one) => Number(one.uniqueId)), reward: grant(player, price) };
  },
  [CmdCode.PetGift]: (player, { refId }) => {
    const { found, gifts } = companions(player);
    if (!found.includes(refId) || gifts.includes(refId)) throw new Refusal('没有可以领取的奖励');
    gifts.push(refId);
    return { refId, reward: grant(player, resolveGoods(species.get(refId)!.activeReward)) };
  },
  [CmdCode.PetActive]: (player, { refId }) => {
    const { found, entries } = companions(player);
    const entry = book.get(refId);
    if (!entry || entries.includes(refId)) throw new Refusal('这一页已经点亮了');
    if (!entry.petId.every((id) => found.includes(id))) throw new Refusal('这一页的萌宠还没有到齐');
    entries.push(refId);
    recalculatePower(player);
    return { refId };
  },
};

defineRankingBoard(CmdRankType.petPower, petScore);

const welcomed = definePlayerState('pets', () => ({ hasTickets: false }));

/** Unlocks the pet feature when the player gets a first pet. Grants the first tickets when the egg lottery unlocks. */
function unlockPets(player: Player): void {
  const own = welcomed(player);
  if (companions(player).pets.length > 0) unlockFeature(player, eOpenRefId.pet);
  if (own.hasTickets || !isFeatureOpen(player, eOpenRefId.petLottery)) return;
  own.hasTickets = true;
  grant(player, [FIRST_TICKETS]);
}

export function start(world: World): void {
  world.events.on('entered', unlockPets);
  world.events.on('rose', unlockPets);
  world.events.on('gained', (player, id) => {
    if (items.get(id)?.type === CmdItemType.pet) unlockPets(player);
  });
}
