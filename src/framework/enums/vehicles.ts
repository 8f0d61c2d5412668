export enum VehicleDetailViewType {
  INFO = 1,
  ENHANCE = 2,
}

export enum VehicleOrder {
  /** Lowest quality at which a vehicle can have inscriptions. */
  ORANGE = 4,
}

export enum VehicleEpigraphType {
  cl = 1,
  cx = 2,
  cj = 3,
  cz = 4,
}
