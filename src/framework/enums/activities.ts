import { eOpenRefId } from './eOpenRefId';

export enum DynamicActivityState {
  notOpen = 1,
  notStart = 2,
  ongoing = 3,
  activityEnd = 4,
  rewarding = 5,
  rewardEnd = 6,
  closed = 7,
}

export enum CyclicityType {
  login = 1,
  shop = 2,
  task = 3,
  summon = 4,
  treasureRank = 5,
  investment = 6,
  charge = 7,
  treasure = 8,
  collect = 9,
}

export enum DoubleSeventhFestivalType {
  canReward = 0,
  lostReward = 1,
  cantReward = 2,
  charge = 3,
  wish = 4,
  notBuy = 5,
}

export enum WishType {
  DIAMAND = 1,
  SILVER = 2,
  CARD = 3,
}

/** Purchases whose price rises with each repetition. Values of `type` in `ActivityCopyPriceRef`. */
export enum eActivityCopyPrice {
  dressPlan = 1,
  /** Price type: refreshing the goods of the partner shop for keys (an item). */
  talentShop = 2,
  signIn = 3,
  globalTalentStrength = 4,
  challengeCount = 5,
  /** Price type: refreshing the goods of a shop for diamonds. */
  shop = 6,
  colouredGlaze = 7,
}

export enum eMonthCardType {
  silver = 1,
  gold = 2,
  life = 3,
  lifePrivilege = 4,
}

/** Unused: keys of texts in `Language`, by type of a limited pack. */
export const LimitBeneType = { 1: 'x2', 2: 'x3', 3: 'x4' } as const;
/** Keys of texts in `Language`, by type of the display stand. */
export const ClothingSuitShowSeatType = { 1: 'x7', 2: 'x8' } as const;
/** Unused: id of an outfit with its own position in previews. The design tables don't contain this outfit. */
export const ClothingSuit98 = 98;

/** Game features that open observatories (a type of activity). Each running observatory uses a different feature. */
export const OBSERVATORY_FEATURES: readonly eOpenRefId[] = [
  eOpenRefId.Observatory1,
  eOpenRefId.Observatory2,
  eOpenRefId.Observatory3,
  eOpenRefId.Observatory4,
  eOpenRefId.Observatory5,
  eOpenRefId.Observatory6,
  eOpenRefId.Observatory7,
  eOpenRefId.Observatory8,
  eOpenRefId.Observatory9,
  eOpenRefId.Observatory10,
  eOpenRefId.Observatory11,
  eOpenRefId.Observatory12,
];
