import { table } from '#data/ref/table';

/** Types of vehicles. Each one is also an item with the same id. */
export const vehicleRef = table('VehicleRef', 'id', {
  id: 'int@getVehiclePath',
  name: 'text',
  /** Grade, from 1 (green) to 6 (magenta). */
  order: 'int',
  /** Number of stars. */
  quality: 'int',
  maxEnhanceLevel: 'int',
  /** 1 = animated. */
  showSpine: 'int',
  /** 1 = boat. */
  onWater: 'int',
});

/** Attributes of a vehicle at each level, and the price of the next level. */
export const vehicleLevelRef = table('VehicleLevelRef', ['vehicleRefId', 'level'], {
  vehicleRefId: 'int>VehicleRef',
  level: 'int',
  effect: 'json',
  cost: 'reward',
});

/** Stages of a vehicle's echo, a bonus that depends on all its inscriptions. */
export const vehicleInscriptionRef = table('VehicleInscriptionRef', 'refId', {
  refId: 'int',
  vehicleRefId: 'int>VehicleRef',
  /** Order that all inscriptions must have reached. */
  order: 'int',
  /** Echo level (`inscriptionEffectLevel`) at which this is the highest active stage. */
  effectLevel: 'int',
  name: 'text',
  effect: 'json',
  /** Animated light beside the vehicle: a file in `spine/vehicleEchoEff`. */
  effName: 'str',
});

/** Levels of the inscription on each part of a vehicle. Rows of the same part are adjacent, lowest level first. */
export const vehicleInscriptionLevelRef = table('VehicleInscriptionLevelRef', 'refId', {
  refId: 'int',
  vehicleRefId: 'int>VehicleRef',
  partId: 'int',
  order: 'int',
  level: 'int',
  name: 'text',
  /** Bonus that this level adds to those of the levels before it. */
  effect: 'json',
  /** Price of the next level; empty at the last one. */
  cost: 'reward',
  nextId: 'parent',
});

/** Price of building a vehicle: vehicles of one lower type, and money. */
export const vehicleComposeRef = table('VehicleComposeRef', 'id', { id: 'int>VehicleRef', consumeGoods: 'reward' });

/** Vehicles that can be refitted, with the price. */
export const vehicleRefinementConsumeRef = table('VehicleRefinementConsumeRef', 'refId', {
  refId: 'int>VehicleRef',
  /** Prices of one draw with 0, 1 and 2 locked groups: rewards joined by "#". */
  cost: 'str',
});

/** Chances of the refit percentages, in bands. */
export const vehicleRefinementWeightRef = table('VehicleRefinementWeightRef', ['order', 'count'], {
  order: 'int',
  /** Highest percentage of this band. The lowest one is just above the previous band. */
  count: 'int',
  weight: 'int',
});
