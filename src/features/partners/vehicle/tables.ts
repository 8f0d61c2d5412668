import { table } from '#data/ref/table';

/** Types of vehicles. Each one is also an item with the same id. */
export const vehicleRef = table('VehicleRef', 'id', {
  id: 'int@getVehiclePath',
  name: 'text',
  /** Grade of the vehicle, from 1 (green) to 6 (magenta). */
  order: 'int',
  /** Number of stars. */
  quality: 'int',
  maxEnhanceLevel: 'int',
  /** 1 = the vehicle is animated. */
  showSpine: 'int',
  /** 1 = the vehicle is a boat. */
  onWater: 'int',
});

/** Attributes of a vehicle at each level, and the price of the next level. */
export const vehicleLevelRef = table('VehicleLevelRef', ['vehicleRefId', 'level'], {
  vehicleRefId: 'int>VehicleRef',
  level: 'int',
  effect: 'json',
  cost: 'reward',
});

/** Stages of the echo, a bonus for vehicles whose inscriptions have all reached the same tier (`order`). */
export const vehicleInscriptionRef = table('VehicleInscriptionRef', 'refId', {
  refId: 'int',
  vehicleRefId: 'int>VehicleRef',
  /** Tier that all inscriptions must reach for this echo stage: `order` in `vehicleInscriptionLevelRef`. */
  order: 'int',
  /** Number of the echo stage, from 0. Vehicles store their highest active stage as `inscriptionEffectLevel`. */
  effectLevel: 'int',
  name: 'text',
  effect: 'json',
  /** Animated light beside the vehicle: a file in `spine/vehicleEchoEff`. */
  effName: 'str',
});

/** Levels of the inscriptions on the parts of a vehicle, listed by part, the lowest level first. */
export const vehicleInscriptionLevelRef = table('VehicleInscriptionLevelRef', 'refId', {
  refId: 'int',
  vehicleRefId: 'int>VehicleRef',
  partId: 'int',
  order: 'int',
  level: 'int',
  name: 'text',
  /** Bonus that this inscription level adds to the bonuses of the lower levels. */
  effect: 'json',
  /** Price of the next level; empty at the highest level. */
  cost: 'reward',
  nextId: 'parent',
});

/** Price of building each type of vehicle: money, and vehicles of another type that are used up. */
export const vehicleComposeRef = table('VehicleComposeRef', 'id', { id: 'int>VehicleRef', consumeGoods: 'reward' });

/** Types of vehicles that can be refitted with random bonuses, and the price of a refit. */
export const vehicleRefinementConsumeRef = table('VehicleRefinementConsumeRef', 'refId', {
  refId: 'int>VehicleRef',
  /** Prices of one refit while 0, 1 or 2 attribute groups are locked, joined by "#". */
  cost: 'str',
});

/** Chances of the random refit bonuses. Each row is a range of bonuses, such as 31 to 60 %, with its weight. */
export const vehicleRefinementWeightRef = table('VehicleRefinementWeightRef', ['order', 'count'], {
  order: 'int',
  /** Highest bonus in this row's range, in percent. The range begins above the `count` of the previous row. */
  count: 'int',
  weight: 'int',
});
