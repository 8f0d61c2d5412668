import { table } from '#data/ref/table';

/** Deals that the player can negotiate, in the order in which they unlock. The ids are 1, 2, 3… without gaps. */
export const bargainStageRef = table('BargainStageRef', 'refId', {
  refId: 'int',
  name: 'text',
  desc: 'text',
  /** Background picture of the deal, before and during the negotiation. */
  bg2: 'str@getBargain',
  /** Pictures of the person who negotiates with the player, from unfriendly to friendly, separated by commas. */
  faces: 'str@getPaintingLargeBase',
  /**
   * Preview of the items that the player can win. The last number of each item isn't a count, but the lowest grade that
   * wins the item: 1 (C) to 4 (S).
   */
  previewReward: 'reward',
  recommendPower: 'int',
  /** Player level from which the deal can be finished instantly, without playing cards. */
  targetLevel: 'int>PlayerLevelRef',
  /** Id of the deal in which the player must reach grade S to unlock this one; 0 for the first deal. */
  preStageRefId: 'int>BargainStageRef',
  scoreRefId: 'int>BargainScoreRef',
  /** Number of rounds. The player plays one card in each. */
  count: 'int',
  /** Final battle: the boss's team, the score for a victory, the price of an attempt, and what the boss says. */
  bossEnemyGroupRefId: 'int',
  bossScore: 'int',
  bossCost: 'reward',
  dialog: 'text',
  /** Rewards by grade, from C to SS. Each includes the rewards of the lower grades. */
  reward1: 'reward',
  reward2: 'reward',
  reward3: 'reward',
  reward4: 'reward',
  reward5: 'reward',
});

/** Score ranges of the grades C to SS, such as "1200_1699". Only the first number is used. */
export const bargainScoreRef = table('BargainScoreRef', 'refId', {
  refId: 'int',
  scoreRange1: 'str',
  scoreRange2: 'str',
  scoreRange3: 'str',
  scoreRange4: 'str',
  scoreRange5: 'str',
});

/** Cards of negotiations. In each round, the player gets four random cards and plays one of them. */
export const bargainTypeRandomRef = table('BargainTypeRandomRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Card level, 1 to 5. Determines the price, see `bargainTypeLevelRef`. */
  level: 'int',
  /** `share` is the number of points that the card adds to the score, `addCount` the number of extra rounds. */
  share: 'int',
  addCount: 'int',
  /** Describes the card's extra effect; empty for none. */
  desc: 'text',
  /** Text that is shown while the card is being played. */
  desc2: 'text',
  buildingPath: 'str@getBargain',
  bigIcon: 'str@getTrick',
});

/** Prices of the cards in negotiations. Each combination of deal and card level has its own price. */
export const bargainTypeLevelRef = table('BargainTypeLevelRef', ['stageRefId', 'level'], {
  stageRefId: 'int>BargainStageRef',
  level: 'int',
  cost: 'reward',
});

/** One-time rewards for finishing a deal with at least grade C. */
export const bargainStageProcessRewardRef = table('BargainStageProcessRewardRef', 'refId', {
  refId: 'int',
  targetStage: 'int>BargainStageRef',
  reward: 'reward',
});
