import { table } from '#data/ref/table';

/** The ladder of deals. Their ids run from 1 without gaps. */
export const bargainStageRef = table('BargainStageRef', 'refId', {
  refId: 'int',
  name: 'text',
  desc: 'text',
  /** Where it is negotiated. */
  bg2: 'str@getBargain',
  /** Who sits across the table, from cold to won over. */
  faces: 'str@getPaintingLargeBase',
  /** The count says from which grade on something comes. */
  previewReward: 'reward',
  recommendPower: 'int',
  /** The player's level from which it can be swept. */
  targetLevel: 'int>PlayerLevelRef',
  /** The deal that has to be graded S before; 0 for the first one. */
  preStageRefId: 'int>BargainStageRef',
  scoreRefId: 'int>BargainScoreRef',
  /** Rounds, and so cards. */
  count: 'int',
  /** Who is behind the deal, what an argument with them costs and brings, and what they say. */
  bossEnemyGroupRefId: 'int',
  bossScore: 'int',
  bossCost: 'reward',
  dialog: 'text',
  /** From C to SS; each holds all of the one before. */
  reward1: 'reward',
  reward2: 'reward',
  reward3: 'reward',
  reward4: 'reward',
  reward5: 'reward',
});

/** From which score on a grade is reached: "1200_1699". What stands behind the "_" is for those who read the table. */
export const bargainScoreRef = table('BargainScoreRef', 'refId', {
  refId: 'int',
  scoreRange1: 'str',
  scoreRange2: 'str',
  scoreRange3: 'str',
  scoreRange4: 'str',
  scoreRange5: 'str',
});

/** The cards. */
export const bargainTypeRandomRef = table('BargainTypeRandomRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Its rank, 1 to 5. */
  level: 'int',
  /** The score that it adds, and the rounds. */
  share: 'int',
  addCount: 'int',
  /** What it does besides. */
  desc: 'text',
  /** What happens while it is played. */
  desc2: 'text',
  buildingPath: 'str@getBargain',
  bigIcon: 'str@getTrick',
});

/** What a card of some rank costs in a deal. */
export const bargainTypeLevelRef = table('BargainTypeLevelRef', ['stageRefId', 'level'], {
  stageRefId: 'int>BargainStageRef',
  level: 'int',
  cost: 'reward',
});

/** Given once for having come so far. */
export const bargainStageProcessRewardRef = table('BargainStageProcessRewardRef', 'refId', {
  refId: 'int',
  targetStage: 'int>BargainStageRef',
  reward: 'reward',
});
