import { type Columns, table } from '#data/ref/table';
import { clothingStageRef } from '#features/wardrobe/dress/tables';

/** The auditions and the play of each week, in seconds after it began. */
export const buildingStarNewTimeRef = table('BuildingStarNewTimeRef', 'refId', {
  refId: 'int',
  startTime: 'int',
  endTime: 'int',
});

/** The roles, and who gets them. */
export const buildingStarNewRankRef = table('BuildingStarNewRankRef', 'refId', {
  refId: 'int',
  /** "4#10", both ends included. */
  rank: 'str',
  difficulty: 'int@getBuildingNewStarRole',
  /** Nobody less talked about gets the role. */
  heat: 'int',
  name: 'text',
});

/** What a partner behind the stage adds, in hundredths of a per cent, by what she fits, her star and her quality. */
export const buildingStarNewPartnerEffectRef = table('BuildingStarNewPartnerEffectRef', 'refId', {
  refId: 'int',
  lableNum: 'int',
  star: 'int',
  qual: 'int',
  addition: 'int',
});

export const buildingStarNewConfigRef = table('BuildingStarNewConfigRef', 'refId', {
  refId: 'int',
  /** The most partners behind the stage. */
  partner: 'int',
  /** Up to how many tickets come back. */
  pkCount: 'int',
});

export const buildingStarNewPlayStageRewardRef = table('BuildingStarNewPlayStageRewardRef', 'refId', {
  refId: 'int',
  score: 'int',
  reward: 'reward',
});

export const buildingStarNewRankRewardRef = table('BuildingStarNewRankRewardRef', 'refId', {
  refId: 'int',
  rank: 'str',
  designation: 'reward',
  reward: 'reward',
});

/** What partners are good at behind a stage. */
export const talentLabelRef = table('TalentLabelRef', 'refId', {
  refId: 'int',
  labelBg: 'str@getBuildingNewStar',
  labelName: 'text',
  labelColor: 'str',
  strokeColor: 'str',
});

// What the week's activity brings

/** Ids joined by commas. */
const wishes = {
  suggestStyleRefIds: 'str',
  suggestLabelRefIds: 'str',
  suggestClothingRefIds: 'str',
} as const satisfies Columns;

/** The script of a week, and whom it asks for. */
export const buildingStarNewStyleRef = table('buildingStarNewStyleRef', 'refId', {
  refId: 'int',
  /** Names its stages. */
  scriptId: 'int',
  scriptName: 'text',
  scriptDesc: 'text',
  scriptPoster: 'str@getBuildingNewStar',
  partnerLables: 'str',
  ...wishes,
});

/** The stages of a script, by role. The last one has no contest. */
export const buildingStarNewPlayRef = table('buildingStarNewPlayRef', [], {
  refId: 'int',
  difficulty: 'int',
  stageId: 'int',
  stageTitle: 'text',
  stageDesc: 'text',
  plotId: 'int',
  clothingStageRefId: 'int',
});

export const buildingStarNewPlayBuffRef = table('buildingStarNewPlayBuffRef', 'refId', {
  refId: 'int',
  desc: 'text',
  effect: 'int',
});

export const buildingStarNewClothingStageRef = table(
  'buildingStarNewClothingStageRef',
  'refId',
  clothingStageRef.columns,
);
