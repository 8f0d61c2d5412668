import { table } from '#data/ref/table';

/** Entrances on the theatre's front. */
export const buildingStarMainRef = table('BuildingStarMainRef', 'refId', { refId: 'int', name: 'text' });

/** Auditions of a season, one for each play. Times are in seconds after the season opened. */
export const buildingStarAuditionRef = table('BuildingStarAuditionRef', 'refId', {
  refId: 'int',
  startTime: 'int',
  endTime: 'int',
});

export const buildingStarPlayRef = table('BuildingStarPlayRef', 'refId', {
  refId: 'int@getBuildingStarStage',
  name: 'text',
  desc: 'text',
  /** Name in the title of the audition ranking. */
  rankName: 'text',
  /** Summary of all acts, with markup. */
  fightCount: 'text',
  /**
   * Posters: `poster1` is wide, for pages; `poster2` is for the cards of an audition, `poster3` for contracts and the
   * stage.
   */
  poster1: 'str@getBuildingStar',
  poster2: 'str@getBuildingStar',
  poster3: 'str@getBuildingStar',
});

/** Roles of each play. Players audition for one of them. A higher `difficulty` means a larger role. */
export const buildingStarPlayDifficultyRef = table('BuildingStarPlayDifficultyRef', 'refId', {
  refId: 'int',
  type: 'int>BuildingStarPlayRef',
  difficulty: 'int',
  roleName: 'text',
  /** Contest of the audition. */
  clothingStageRefId: 'int>ClothingStageRef',
  /** Minimum popularity to audition: the amount, not the level. */
  needPopularity: 'int',
  minPassScore: 'int',
  /** Lowest rank in the audition that still gets the role. */
  maxRank: 'int',
  /** Mood that the player loses by leaving the play. */
  giveUpCost: 'int',
});

/** Pay of a role for one star in each act. More stars raise it, see `payFor`. */
export const buildingStarPlayRewardRef = table('BuildingStarPlayRewardRef', ['playId', 'difficulty'], {
  playId: 'int>BuildingStarPlayRef',
  difficulty: 'int',
  reward: 'reward',
});

/** Acts of each role, in order. */
export const buildingStarPlayStageRef = table('BuildingStarPlayStageRef', [], {
  refId: 'int>BuildingStarPlayRef',
  difficulty: 'int',
  stageId: 'int',
  stageTitle: 'text',
  stageDesc: 'text',
  /** Story before the contest. */
  plotId: 'int',
  clothingStageRefId: 'int>ClothingStageRef',
  /** Minimum mood and enthusiasm, and maximum fatigue, to start the act. */
  needMood: 'int',
  needActive: 'int',
  needTire: 'int',
  /** Cost of starting the act. Fatigue is added, other items are deducted. */
  enterCost: 'reward',
});

/** Bonuses for the contest of an act, earned by an answer in its story. `effect` is in percent. */
export const buildingStarPlayBuffRef = table('BuildingStarPlayBuffRef', 'refId', {
  refId: 'int',
  desc: 'text',
  effect: 'int',
});

export const buildingStarTaskRef = table('BuildingStarTaskRef', 'refId', {
  refId: 'int',
  playId: 'int>BuildingStarPlayRef',
  desc: 'text',
  finishCondition: 'goal',
  count: 'int',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

/**
 * Popularity levels. Columns that end with `1` style the player's own bar, the others the sign beside a player's name.
 */
export const buildingStarLevelRef = table('BuildingStarLevelRef', 'refId', {
  refId: 'int',
  name: 'text',
  needCount: 'int',
  reward: 'reward',
  imgBG: 'str@getBuildingStar',
  imgItem: 'str@getBuildingStar',
  labStrokeColor: 'str',
  imgBG1: 'str@getBuildingStar',
  imgItem1: 'str@getBuildingStar',
  labStrokeColor1: 'str',
});

export const buildingStarRankRewardRef = table('BuildingStarRankRewardRef', [], {
  /** Value of `CmdRankType`. */
  rankType: 'int',
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
  /** Title for these ranks; may be empty. */
  designation: 'reward',
});

/** Prices of stamina. `refId` is the number of the purchase in a season. */
export const buildingStarVitPriceRef = table('BuildingStarVitPriceRef', 'refId', {
  refId: 'int',
  price: 'reward',
  reward: 'reward',
});

/** Options for a rest. `type` is a `BuildingStarRestType` and stands for a room of the theatre. */
export const buildingStarRestTypeRef = table('BuildingStarRestTypeRef', 'refId', {
  refId: 'int',
  type: 'int',
  /** Amount restored without a friend; for fatigue, the amount removed. */
  baseReward: 'reward',
  vitCost: 'reward',
  title2: 'text',
  imgBG: 'str@getBuildingStar',
  imgBGEffect: 'str@getBuildingStar',
  countBGEffect: 'text',
});

/** Bonus in percent for a rest with a friend, by friendship value. `range` includes both ends: "0#99". */
export const buildingStarRestFriendEffectRef = table('BuildingStarRestFriendEffectRef', 'refId', {
  refId: 'int',
  type: 'int',
  range: 'str',
  effect: 'int',
});
