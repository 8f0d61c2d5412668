import { table } from '#data/ref/table';
import { dialogueOtherRef } from '#features/story/plot/tables';
import { clothingStageRef } from '#features/wardrobe/dress/tables';

/** An observatory comes with all of these: several may stand open, each with tables of its own. */
export const observatoryConfigRef = table('observatoryConfigRef', [], {
  /** One of the twelve functions. */
  fnId: 'int>FunctionOpenRef',
  /** Its colours, 1 to 5. */
  type: 'int',
  title: 'text',
  /** The stars that open the levels of its pass. */
  itemRefId: 'int>ItemRef',
  /** Opens the paid levels. */
  productId: 'int',
  /** Who has all of it may hold a feast. */
  suitRefId: 'int>ClothingSuitRef',
  /** 0: with a board and feasts. */
  feedback: 'int',
  /** Tries a day without a ticket. */
  dailyQuickStage: 'int',
  /** One more question to the stars. */
  astrologyCost: 'reward',
  /** How long a feast lasts, in minutes. */
  duration: 'int',
  /** Gifts that a feast has, and that one player may take of all. */
  giftCount: 'int',
  giftGetCount: 'int',
  /** Minutes between two invitations. */
  inviteCd: 'int',
});

export const observatorySignRef = table('observatorySignRef', 'days', { days: 'int', reward: 'reward' });

/** They begin anew each day. */
export const observatoryTaskRef = table('observatoryTaskRef', 'id', {
  id: 'int',
  desc: 'text',
  count: 'int',
  reward: 'reward',
  type: 'deed',
  targetLocation: 'int>GetAwayRef',
});

export const observatoryEasyPassRef = table('observatoryEasyPassRef', 'level', {
  level: 'int',
  /** Stars that it takes in all. */
  needExp: 'int',
  reward: 'reward',
  /** Only for who bought the pass. */
  active: 'int',
});

export enum EObservatoryShopType {
  Star = 1,
  Gift = 2,
  /** Tickets for further tries. */
  Stargazing = 3,
}

export const observatoryShopRef = table('observatoryShopRef', 'refId', {
  refId: 'int',
  type: 'int',
  name: 'text',
  reward: 'reward',
  cost: 'reward',
  productId: 'int',
  count: 'int',
  /** 1: its limit begins anew each day. */
  resetType: 'int',
});

export const observatoryStageRef = table('observatoryStageRef', 'refId', {
  refId: 'int',
  /** Its place on the star map, 1 to 7. */
  sort: 'int',
  /** 1: a story. */
  type: 'int',
  barrierName: 'text',
  desc: 'text',
  preStageRefId: 'parent',
  nextStageRefId: 'parent',
  /** The scene of a story, or what a contest asks for. */
  conditionRefId: 'int',
  starReward1: 'reward',
  starReward2: 'reward',
  starReward3: 'reward',
  /** What each further try brings, and costs. */
  reward: 'reward',
  cost: 'reward',
});

export const observatoryAstrologyRef = table('observatoryAstrologyRef', 'chooseParam', {
  /** "guest#direction#time" */
  chooseParam: 'str',
  result: 'int',
  /** An `Ending`. */
  groupId: 'int',
});

export const observatoryAstrologyCardRef = table('observatoryAstrologyCardRef', 'refId', {
  refId: 'int',
  /** Three faces: "1#4#6". */
  groupId: 'str',
  desc: 'text',
});

export const observatoryAstrologyGuestRef = table('observatoryAstrologyGuestRef', 'refId', {
  refId: 'int',
  omieId: 'int>TalentRef',
  question: 'text',
  goodEnd: 'text',
  badEnd: 'text',
  normalEnd: 'text',
});

/** What its contests ask for, and the scenes of its stories. */
export const observatoryClothingStageRef = { ...clothingStageRef, name: 'observatoryClothingStageRef' };
export const observatoryDialogueRef = { ...dialogueOtherRef, name: 'observatoryDialogueRef' };
