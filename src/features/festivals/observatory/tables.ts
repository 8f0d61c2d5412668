import { table } from '#data/ref/table';
import { dialogueOtherRef } from '#features/story/plot/tables';
import { clothingStageRef } from '#features/wardrobe/dress/tables';

/** Settings of an observatory, in one row. Each observatory has its own copy of the tables in this file. */
export const observatoryConfigRef = table('observatoryConfigRef', [], {
  /** Id of the game feature whose icon opens the observatory. */
  fnId: 'int>FunctionOpenRef',
  /** Theme of colours and pictures, 1 to 5. */
  type: 'int',
  title: 'text',
  /** Item id of the star tokens, which unlock the levels of the pass. */
  itemRefId: 'int>ItemRef',
  /** Product that unlocks the paid levels of the pass. */
  productId: 'int',
  /** Outfit that players must own completely to hold a feast. */
  suitRefId: 'int>ClothingSuitRef',
  /** 0 if the observatory has a ranking and feasts. Any other value: neither. */
  feedback: 'int',
  /** Number of free attempts at contest stages per day. Further attempts cost tickets. */
  dailyQuickStage: 'int',
  /** Price of an additional astrology question. */
  astrologyCost: 'reward',
  /** Duration of a feast in minutes. */
  duration: 'int',
  /** Number of gifts at a feast. `giftGetCount`: how many gifts a player can take at all feasts together. */
  giftCount: 'int',
  giftGetCount: 'int',
  /** Minimum time between two invitations to a feast, in minutes. */
  inviteCd: 'int',
});

/** Sign-in rewards of an observatory. `days` is the number of days on which the player has signed in. */
export const observatorySignRef = table('observatorySignRef', 'days', { days: 'int', reward: 'reward' });

/** Tasks of an observatory, which players can repeat every day. */
export const observatoryTaskRef = table('observatoryTaskRef', 'id', {
  id: 'int',
  desc: 'text',
  count: 'int',
  reward: 'reward',
  type: 'deed',
  targetLocation: 'int>GetAwayRef',
});

/** Levels of an observatory's pass, with their rewards. Star tokens unlock them. */
export const observatoryEasyPassRef = table('observatoryEasyPassRef', 'level', {
  level: 'int',
  /** Total number of star tokens that the level needs. */
  needExp: 'int',
  reward: 'reward',
  /** 1 if the level needs the paid pass; 0 if it is free. */
  active: 'int',
});

export enum EObservatoryShopType {
  Star = 1,
  Gift = 2,
  /** Type of shop goods: tickets for additional attempts at contests. */
  Stargazing = 3,
}

/** Goods in an observatory's shop: free, for items (`cost`) or for real money (`productId`). */
export const observatoryShopRef = table('observatoryShopRef', 'refId', {
  refId: 'int',
  type: 'int',
  name: 'text',
  reward: 'reward',
  cost: 'reward',
  productId: 'int',
  count: 'int',
  /** 1: `count` limits the purchases per day. Other values: for the whole activity. */
  resetType: 'int',
});

/** Stages of an observatory's star map: stories and outfit contests, with their rewards. */
export const observatoryStageRef = table('observatoryStageRef', 'refId', {
  refId: 'int',
  /** Position on the star map, 1 to 7. */
  sort: 'int',
  /** 1: story, 2: contest. */
  type: 'int',
  barrierName: 'text',
  desc: 'text',
  preStageRefId: 'parent',
  nextStageRefId: 'parent',
  /** Id of the story's dialogue, or of the contest. */
  conditionRefId: 'int',
  starReward1: 'reward',
  starReward2: 'reward',
  starReward3: 'reward',
  /**
   * Reward of each further successful attempt after the first. `cost`: price of an attempt in tickets when no free
   * attempts are left.
   */
  reward: 'reward',
  cost: 'reward',
});

/** Results of the astrology questions. `result` is the id of the reading in `observatoryAstrologyCardRef`. */
export const observatoryAstrologyRef = table('observatoryAstrologyRef', 'chooseParam', {
  /** Astrology question as "guest#direction#time": the guest's id and the player's two choices. */
  chooseParam: 'str',
  result: 'int',
  /** Outcome of the astrology question: 1 = good, 2 = bad, 3 = neutral. */
  groupId: 'int',
});

/** Texts that explain the results of astrology questions, each shown with three cards. */
export const observatoryAstrologyCardRef = table('observatoryAstrologyCardRef', 'refId', {
  refId: 'int',
  /** Numbers of the three card pictures: "1#4#6". */
  groupId: 'str',
  desc: 'text',
});

/** Guests with their astrology questions, and their reactions to a good, bad or neutral outcome. */
export const observatoryAstrologyGuestRef = table('observatoryAstrologyGuestRef', 'refId', {
  refId: 'int',
  omieId: 'int>TalentRef',
  question: 'text',
  goodEnd: 'text',
  badEnd: 'text',
  normalEnd: 'text',
});

/** Outfit contests of an observatory's star map. */
export const observatoryClothingStageRef = { ...clothingStageRef, name: 'observatoryClothingStageRef' };
/** Dialogue lines of the stories on an observatory's star map. */
export const observatoryDialogueRef = { ...dialogueOtherRef, name: 'observatoryDialogueRef' };
