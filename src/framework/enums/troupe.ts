/** Entrances on the theatre's start screen: costume shop, troupe, library, and stage of past winners. */
export enum BuildingStarMainName {
  BuildingStar1 = 1,
  BuildingStar2 = 2,
  BuildingStar3 = 3,
  BuildingStar4 = 4,
}

/** Rooms of the theatre: 1, 3 and 4 are for rest breaks. Room 2 leads to 5 (auditions), 6 (acts) and 7 (plays). */
export enum BuildingStarTheatreMain {
  BuildingStar1 = 1,
  BuildingStar2 = 2,
  BuildingStar3 = 3,
  BuildingStar4 = 4,
  BuildingStar5 = 5,
  BuildingStar6 = 6,
  BuildingStar7 = 7,
}

/** Keys of texts in `Language`, by `BuildingStarTheatreMain`. */
export const BuildingStarTheatreMainName = {
  1: 'x45',
  2: 'x46',
  3: 'x47',
  4: 'x48',
  5: 'x54',
  6: 'x55',
  7: 'x56',
} as const;

export enum BuildingStarRestType {
  RestType1 = 1,
  RestType2 = 2,
  RestType3 = 3,
}

/** Keys of texts in `Language`, by `BuildingStarRestType`. */
export const BuildingStarRestName = { 1: 'x45', 2: 'x47', 3: 'x48' } as const;

export enum DreamTypeEnum {
  Ordinary = 1,
  Yunxiang = 2,
}
