import { table } from '#data/ref/table';

/** Entrances that the theatre's front view shows. */
export const buildingStarMainRef = table('BuildingStarMainRef', 'refId', { refId: 'int', name: 'text' });

/** Auditions of a season, one for each play. `startTime` and `endTime` are in seconds after the start of the season. */
export const buildingStarAuditionRef = table('BuildingStarAuditionRef', 'refId', {
  refId: 'int',
  startTime: 'int',
  endTime: 'int',
});

/** Plays of the theatre troupe, with their texts and posters. */
export const buildingStarPlayRef = table('BuildingStarPlayRef', 'refId', {
  refId: 'int@getBuildingStarStage',
  name: 'text',
  desc: 'text',
  /** Name of the play in the title of the audition ranking. */
  rankName: 'text',
  /** Summary of all acts: a text with markup, not a number. */
  fightCount: 'text',
  /**
   * Poster images: `poster1` for whole pages, `poster2` for the roles in an audition, `poster3` for contracts and the
   * stage.
   */
  poster1: 'str@getBuildingStar',
  poster2: 'str@getBuildingStar',
  poster3: 'str@getBuildingStar',
});

/** Roles in each play, for which players audition. A higher `difficulty` means a larger role. */
export const buildingStarPlayDifficultyRef = table('BuildingStarPlayDifficultyRef', 'refId', {
  refId: 'int',
  type: 'int>BuildingStarPlayRef',
  difficulty: 'int',
  roleName: 'text',
  /** Id of the contest that defines how outfits are scored in the audition. */
  clothingStageRefId: 'int>ClothingStageRef',
  /** Minimum number of popularity points (not the level) to audition for the role. */
  needPopularity: 'int',
  minPassScore: 'int',
  /** Worst rank in the audition with which a player still gets the role, such as 10. */
  maxRank: 'int',
  /** Mood that the player loses by leaving the play. */
  giveUpCost: 'int',
});

/** Base pay by play and size of the role (`difficulty`), for one star in each act. More stars raise the pay. */
export const buildingStarPlayRewardRef = table('BuildingStarPlayRewardRef', ['playId', 'difficulty'], {
  playId: 'int>BuildingStarPlayRef',
  difficulty: 'int',
  reward: 'reward',
});

/** Acts of each play, by difficulty of the role. */
export const buildingStarPlayStageRef = table('BuildingStarPlayStageRef', [], {
  refId: 'int>BuildingStarPlayRef',
  difficulty: 'int',
  stageId: 'int',
  stageTitle: 'text',
  stageDesc: 'text',
  /** Story that is shown before the contest. */
  plotId: 'int',
  clothingStageRefId: 'int>ClothingStageRef',
  /** Minimum mood and enthusiasm, and maximum fatigue, to start the act. */
  needMood: 'int',
  needActive: 'int',
  needTire: 'int',
  /** Cost of starting the act: fatigue that the player gains, and mood and enthusiasm that the player loses. */
  enterCost: 'reward',
});

/** Score bonuses for an act's contest, in percent. Players earn them with answers in the act's story. */
export const buildingStarPlayBuffRef = table('BuildingStarPlayBuffRef', 'refId', {
  refId: 'int',
  desc: 'text',
  effect: 'int',
});

/** Tasks of a theatre season, grouped by play. */
export const buildingStarTaskRef = table('BuildingStarTaskRef', 'refId', {
  refId: 'int',
  playId: 'int>BuildingStarPlayRef',
  desc: 'text',
  finishCondition: 'goal',
  count: 'int',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

/** Popularity levels. Columns that end in `1` style the player's own popularity bar. */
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

/** Rewards by rank in the two rankings of a theatre season: finished plays and total score. */
export const buildingStarRankRewardRef = table('BuildingStarRankRewardRef', [], {
  /** Type of the ranking, a value of `CmdRankType`. */
  rankType: 'int',
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
  /** Title for the ranks from `minRank` to `maxRank`; may be empty. */
  designation: 'reward',
});

/** Prices of stamina. Row 1 is the price of the first purchase in a season, row 2 of the second, and so on. */
export const buildingStarVitPriceRef = table('BuildingStarVitPriceRef', 'refId', {
  refId: 'int',
  price: 'reward',
  reward: 'reward',
});

/** Options for a rest break. `type` is a `BuildingStarRestType` and stands for a room of the theatre. */
export const buildingStarRestTypeRef = table('BuildingStarRestTypeRef', 'refId', {
  refId: 'int',
  type: 'int',
  /** Mood or enthusiasm gained, or fatigue removed, when the player rests alone. */
  baseReward: 'reward',
  vitCost: 'reward',
  title2: 'text',
  imgBG: 'str@getBuildingStar',
  imgBGEffect: 'str@getBuildingStar',
  countBGEffect: 'text',
});

/** Bonus in percent for resting with a friend, by friendship value: the `range` "0#99" includes both ends. */
export const buildingStarRestFriendEffectRef = table('BuildingStarRestFriendEffectRef', 'refId', {
  refId: 'int',
  type: 'int',
  range: 'str',
  effect: 'int',
});
