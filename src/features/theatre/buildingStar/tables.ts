import { table } from '#data/ref/table';

/** The doors of the theatre's front. */
export const buildingStarMainRef = table('BuildingStarMainRef', 'refId', { refId: 'int', name: 'text' });

/** When each audition begins and ends, in seconds after the season opened. */
export const buildingStarAuditionRef = table('BuildingStarAuditionRef', 'refId', {
  refId: 'int',
  startTime: 'int',
  endTime: 'int',
});

export const buildingStarPlayRef = table('BuildingStarPlayRef', 'refId', {
  refId: 'int@getBuildingStarStage',
  name: 'text',
  desc: 'text',
  /** How lists of places call it. */
  rankName: 'text',
  /** What it takes to play it, with markup. */
  fightCount: 'text',
  /** As broad as a page, as a card of an audition, and as the sheet of a contract. */
  poster1: 'str@getBuildingStar',
  poster2: 'str@getBuildingStar',
  poster3: 'str@getBuildingStar',
});

/** A role: whoever auditions does it for one of these. */
export const buildingStarPlayDifficultyRef = table('BuildingStarPlayDifficultyRef', 'refId', {
  refId: 'int',
  type: 'int>BuildingStarPlayRef',
  difficulty: 'int',
  roleName: 'text',
  /** What the audition asks for. */
  clothingStageRefId: 'int>ClothingStageRef',
  /** Nobody less popular may try. */
  needPopularity: 'int',
  minPassScore: 'int',
  /** So many of the best are offered the role. */
  maxRank: 'int',
  /** Mood that it costs to leave the play. */
  giveUpCost: 'int',
});

/** What a role pays with the least applause. */
export const buildingStarPlayRewardRef = table('BuildingStarPlayRewardRef', ['playId', 'difficulty'], {
  playId: 'int>BuildingStarPlayRef',
  difficulty: 'int',
  reward: 'reward',
});

/** The acts of each role, in their order. */
export const buildingStarPlayStageRef = table('BuildingStarPlayStageRef', [], {
  refId: 'int>BuildingStarPlayRef',
  difficulty: 'int',
  stageId: 'int',
  stageTitle: 'text',
  stageDesc: 'text',
  /** The scene that opens it. */
  plotId: 'int',
  clothingStageRefId: 'int>ClothingStageRef',
  /** Mood and enthusiasm that it takes at least, and fatigue at most. */
  needMood: 'int',
  needActive: 'int',
  needTire: 'int',
  /** Fatigue is added, everything else taken. */
  enterCost: 'reward',
});

/** What an answer in a scene brings to the contest that follows; `effect` in per cent. */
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

/** How popular she is, by level. Two styles of badge: beside people's names, and her own bar. */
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
  /** A `CmdRankType`. */
  rankType: 'int',
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
  /** A title, or nothing. */
  designation: 'reward',
});

/** What the n-th stamina of a season costs. */
export const buildingStarVitPriceRef = table('BuildingStarVitPriceRef', 'refId', {
  refId: 'int',
  price: 'reward',
  reward: 'reward',
});

/** Ways to rest, by the place where they are offered. */
export const buildingStarRestTypeRef = table('BuildingStarRestTypeRef', 'refId', {
  refId: 'int',
  type: 'int',
  /** What comes back, or of fatigue what goes. */
  baseReward: 'reward',
  vitCost: 'reward',
  title2: 'text',
  imgBG: 'str@getBuildingStar',
  imgBGEffect: 'str@getBuildingStar',
  countBGEffect: 'text',
});

/** What a friend adds, in per cent, by how close they are: "0#99", both ends included. */
export const buildingStarRestFriendEffectRef = table('BuildingStarRestFriendEffectRef', 'refId', {
  refId: 'int',
  type: 'int',
  range: 'str',
  effect: 'int',
});
