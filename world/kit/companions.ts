import * as pets from '#features/partners/pet/PetRules';
import { petRef } from '#features/partners/pet/tables';
import { vehicleInscriptionLevelRef, vehicleRef } from '#features/partners/vehicle/tables';
import * as vehicles from '#features/partners/vehicle/VehicleRules';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, CmdVehicleRefinementAttrType } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import { type Goods, itemVO, rewardHandlers } from './goods';
import { lineUpOf, partnerBonusProviders, recalculatePower, talentOf } from './partners';
import { loadRows } from './tables';

type Vehicle = vehicles.Vehicle;
type Pet = pets.Pet;
/** Vehicle or pet. Each partner can have one vehicle and one pet. */
type Companion = Vehicle | Pet;

const vehicleRows = loadRows(vehicleRef);
const petRows = loadRows(petRef);
const inscriptionRows = loadRows(vehicleInscriptionLevelRef);

interface Memory {
  /** Highest `uniqueId` that was assigned to a vehicle or pet so far. */
  last: number;
  vehicles: Vehicle[];
  pets: Pet[];
  /**
   * `found` lists the kinds of pets that the player has ever owned, `gifts` the kinds whose one-time gift the player
   * has claimed.
   */
  readonly found: number[];
  readonly gifts: number[];
  /** Ids of the activated pages of the pet book, which give all partners attribute bonuses. */
  readonly entries: number[];
}

const nothing = (): Memory => ({ last: 0, vehicles: [], pets: [], found: [], gifts: [], entries: [] });

/** A player's saved vehicles and pets. Each partner can have one vehicle and one pet. */
export const companions = definePlayerState<Memory>('companions', nothing, (player) => companionsOfBot(player));

/** Inscriptions (upgrades of vehicle parts) of a new vehicle: the first level for each part. */
export const firstInscriptions = (kind: number): Vehicle['inscriptions'] =>
  inscriptionRows
    .by('vehicleRefId', kind)
    .filter(({ partId }, i, steps) => steps[i - 1]?.partId !== partId)
    .map(({ partId, refId }) => ({ partId, refId }));

const { OPE, ATK, HP } = CmdVehicleRefinementAttrType;

const freshVehicle = (kind: number) => ({
  itemRefId: kind,
  level: 0,
  talentRefId: 0,
  refinementVO: [OPE, ATK, HP].map((attr) => ({ attr, value: 0, lock: false })),
  refinementTemporaryVO: [],
  skillRefIds: [],
  inscriptions: firstInscriptions(kind),
  inscriptionEffectLevel: 0,
});

/** Returns the data of a pet without upgrades, for a new or a reset pet. `kind` is the pet's item id. */
export const createPet = (kind: number) => ({
  itemRefId: kind,
  level: 0,
  talentRefId: 0,
  injectionInfo: { level: 0, attrs: [], cost: [] },
  breakLevel: 0,
});

/** Gives the player a new vehicle. `kind` is the vehicle's item id. */
export function addVehicle(player: Player, kind: number): Vehicle {
  const own = companions(player);
  const vehicle = { ...freshVehicle(kind), uniqueId: ++own.last };
  own.vehicles.push(vehicle);
  return vehicle;
}

function addPet(player: Player, kind: number): Pet {
  const own = companions(player);
  const pet = { ...createPet(kind), uniqueId: ++own.last };
  own.pets.push(pet);
  if (!own.found.includes(kind)) own.found.push(kind);
  return pet;
}

const withId = <C extends Companion>(list: readonly C[], id: number | bigint): C | undefined =>
  list.find(({ uniqueId }) => Number(uniqueId) === Number(id));

/** Returns the player's vehicle with this id. Refuses the request if there is none. */
export function requireVehicle(player: Player, id: number | bigint): Vehicle {
  const vehicle = withId(companions(player).vehicles, id);
  if (!vehicle) throw new Refusal('没有这辆座驾');
  return vehicle;
}

/** Returns the player's pet with this id. Refuses the request if there is none. */
export function requirePet(player: Player, id: number | bigint): Pet {
  const pet = withId(companions(player).pets, id);
  if (!pet) throw new Refusal('没有这只萌宠');
  return pet;
}

export const vehicleOfPartner = (player: Player, talent: number): Vehicle | undefined =>
  companions(player).vehicles.find(({ talentRefId }) => talentRefId === talent);
export const petOfPartner = (player: Player, talent: number): Pet | undefined =>
  companions(player).pets.find(({ talentRefId }) => talentRefId === talent);

/** Ids of a partner's vehicle and pet, with the field names of partner messages. */
export const companionIds = (player: Player, talent: number) => ({
  carUniqueId: vehicleOfPartner(player, talent)?.uniqueId,
  petUniqueId: petOfPartner(player, talent)?.uniqueId,
});

/** Assigns a vehicle or pet to a partner, or takes it back. Pass all vehicles or all pets of the player as `all`. */
export function assignCompanion(
  player: Player,
  all: readonly Companion[],
  one: Companion,
  talent: number,
  isGiven: boolean,
): void {
  if (!talentOf(player, talent)) throw new Refusal('还没有这位伙伴');
  if (!isGiven && one.talentRefId !== talent) throw new Refusal('这位伙伴没有带着它');
  for (const other of all) if (other.talentRefId === talent) other.talentRefId = 0;
  one.talentRefId = isGiven ? talent : 0;
  recalculatePower(player);
}

/** Takes the vehicle and the pet away from a partner whose upgrades are reset. Returns the pet. */
export function releaseCompanions(player: Player, talent: number): Pet | undefined {
  const [vehicle, pet] = [vehicleOfPartner(player, talent), petOfPartner(player, talent)];
  if (vehicle) vehicle.talentRefId = 0;
  if (pet) pet.talentRefId = 0;
  return pet;
}

/** Recalculates the power of the player's partners if the changed vehicle or pet is assigned to a partner. */
export function recalculateOwnerPower(player: Player, { talentRefId }: Companion): void {
  if (talentRefId) recalculatePower(player);
}

/** A player's vehicles of one kind without a partner, which the client shows as items. `kind` is an item id. */
export const idleVehicles = (player: Player, kind: number): Vehicle[] =>
  companions(player).vehicles.filter((one) => one.itemRefId === kind && vehicles.isIdle(one));

/** A player's pets of one kind without partner and upgrades, which the client shows as items. `kind` is an item id. */
export const idlePets = (player: Player, kind: number): Pet[] =>
  companions(player).pets.filter((one) => one.itemRefId === kind && pets.isIdle(one));

/** Sends the client the number of idle (unused) vehicles or pets by kind. The client then requests their details. */
export function sendIdleCompanionCounts(player: Player, kinds: Iterable<number>): void {
  const itemList = [...new Set(kinds)].map((id) => {
    const idle = vehicleRows.get(id) ? idleVehicles(player, id) : idlePets(player, id);
    return itemVO({ id, count: idle.length });
  });
  if (itemList.length > 0) player.tell(CmdCode.ItemBc, { itemList });
}

const arrival =
  (add: (player: Player, kind: number) => void) =>
  (player: Player, { id, count }: Goods): [] => {
    for (let i = 0; i < count; i++) add(player, id);
    sendIdleCompanionCounts(player, [id]);
    player.world.events.emit('gained', player, id, count);
    return [];
  };
rewardHandlers.set(CmdItemType.vehicle, arrival(addVehicle));
rewardHandlers.set(CmdItemType.pet, arrival(addPet));

/** Removes vehicles from the player, and updates the number of idle ones on the client. */
export function removeVehicles(player: Player, gone: readonly Vehicle[]): void {
  const own = companions(player);
  own.vehicles = own.vehicles.filter((one) => !gone.includes(one));
  sendIdleCompanionCounts(
    player,
    gone.map(({ itemRefId }) => itemRefId!),
  );
}

/** Removes pets from the player, and updates the number of idle ones on the client. */
export function removePets(player: Player, gone: readonly Pet[]): void {
  const own = companions(player);
  own.pets = own.pets.filter((one) => !gone.includes(one));
  sendIdleCompanionCounts(
    player,
    gone.map(({ itemRefId }) => itemRefId!),
  );
}

partnerBonusProviders.push((player, { talentRefId }) => {
  const vehicle = vehicleOfPartner(player, talentRefId!);
  const pet = petOfPartner(player, talentRefId!);
  return [
    ...(vehicle ? vehicles.vehicleBonuses(vehicle) : []),
    ...(pet ? pets.petBonuses(pet) : []),
    ...pets.petBookEffects(companions(player).entries),
  ];
});

/** Total power of the player's three best vehicles. */
export const vehicleScore = (player: Player): number =>
  companions(player)
    .vehicles.map((one) => vehicles.power(one.itemRefId!, one))
    .sort((a, b) => b - a)
    .slice(0, 3)
    .reduce((sum, power) => sum + power, 0);

/** Total power of all pets that are assigned to partners. */
export const petScore = (player: Player): number =>
  Math.floor(
    companions(player)
      .pets.filter(({ talentRefId }) => talentRefId)
      .reduce((sum, one) => sum + pets.power(one.itemRefId!, one), 0),
  );

// Initial vehicles and pets of bots. Bots have vehicles from level 18 and pets from level 23.

const [VEHICLES_FROM, PETS_FROM] = [18, 23];

/**
 * Creates vehicles and pets for the partners in a bot's line-up. They are as good as those of an active player on the
 * same level, and the first partners get the best ones.
 */
function companionsOfBot(player: Player): Partial<Memory> {
  const { level } = player.record;
  // Tests can start players at a level. These get no vehicles or pets that unlock exactly at that level.
  const since = player.isNeighbour ? level : level - 1;
  const own = nothing();
  const upTo = <R>(kinds: readonly R[], place: number): R => kinds[Math.min(kinds.length - 1, Math.max(0, place))]!;
  for (const [i, { talentRefId }] of lineUpOf(player).entries()) {
    if (since >= VEHICLES_FROM) {
      const { id, maxEnhanceLevel } = upTo(vehicleRows, level - 15 - i);
      const reached = Math.min(maxEnhanceLevel, 2 * level);
      own.vehicles.push({ ...freshVehicle(id), uniqueId: ++own.last, level: reached, talentRefId });
    }
    if (since >= PETS_FROM) {
      const { refId } = upTo(petRows, level - 22 - i);
      own.pets.push({ ...createPet(refId), uniqueId: ++own.last, level: level - 20, talentRefId });
      if (!own.found.includes(refId)) own.found.push(refId);
    }
  }
  return own;
}
