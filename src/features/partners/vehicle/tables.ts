import { table } from '#data/ref/table';

/** The vehicles there are. Each is an item under the same id. */
export const vehicleRef = table('VehicleRef', 'id', {
  id: 'int@getVehiclePath',
  name: 'text',
  /** 1 green to 6 golden. */
  order: 'int',
  /** Its stars. */
  quality: 'int',
  maxEnhanceLevel: 'int',
  /** 1 = it moves. */
  showSpine: 'int',
  /** 1 = a boat. */
  onWater: 'int',
});

/** What a vehicle gives at a level, and what the next one costs. */
export const vehicleLevelRef = table('VehicleLevelRef', ['vehicleRefId', 'level'], {
  vehicleRefId: 'int>VehicleRef',
  level: 'int',
  effect: 'json',
  cost: 'reward',
});

/** The stages of a vehicle's echo. */
export const vehicleInscriptionRef = table('VehicleInscriptionRef', 'refId', {
  refId: 'int',
  vehicleRefId: 'int>VehicleRef',
  /** What all its inscriptions must have reached. */
  order: 'int',
  /** The echo level at which this stage is to be seen. */
  effectLevel: 'int',
  name: 'text',
  effect: 'json',
  /** The light around the vehicle. */
  effName: 'str',
});

/** The steps of each inscription, those of one part of one vehicle together and from the first upwards. */
export const vehicleInscriptionLevelRef = table('VehicleInscriptionLevelRef', 'refId', {
  refId: 'int',
  vehicleRefId: 'int>VehicleRef',
  partId: 'int',
  order: 'int',
  level: 'int',
  name: 'text',
  /** What this step adds to those before. */
  effect: 'json',
  /** Of the next step; nothing at the last one. */
  cost: 'reward',
  nextId: 'parent',
});

/** What a vehicle is built from: vehicles of one lower kind, and money. */
export const vehicleComposeRef = table('VehicleComposeRef', 'id', { id: 'int>VehicleRef', consumeGoods: 'reward' });

/** Vehicles that can be refitted. */
export const vehicleRefinementConsumeRef = table('VehicleRefinementConsumeRef', 'refId', {
  refId: 'int>VehicleRef',
  /** Of one draw, with no group locked, with one and with two: rewards joined by "#". */
  cost: 'str',
});

/** How often a draw brings how much. */
export const vehicleRefinementWeightRef = table('VehicleRefinementWeightRef', ['order', 'count'], {
  order: 'int',
  /** The highest percentage of this order. */
  count: 'int',
  weight: 'int',
});
