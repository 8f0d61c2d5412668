import { type Columns, table } from '#data/ref/table';
import { clothingStageRef } from '#features/wardrobe/dress/tables';

/** The auditions and the play of each week, in seconds after it began. */
export const buildingStarNewTimeRef = table(
  'BuildingStarNewTimeRef',
  { refId: 'int', startTime: 'int', endTime: 'int' },
  'refId',
);

/** The roles, and who gets them. */
export const buildingStarNewRankRef = table(
  'BuildingStarNewRankRef',
  {
    refId: 'int',
    /** "4#10", both ends included. */
    rank: 'str',
    difficulty: 'int@getBuildingNewStarRole',
    /** Nobody less talked about gets the role. */
    heat: 'int',
    name: 'text',
  },
  'refId',
);

/** What a partner behind the stage adds, in hundredths of a per cent, by what she fits, her star and her quality. */
export const buildingStarNewPartnerEffectRef = table(
  'BuildingStarNewPartnerEffectRef',
  { refId: 'int', lableNum: 'int', star: 'int', qual: 'int', addition: 'int' },
  'refId',
);

export const buildingStarNewConfigRef = table(
  'BuildingStarNewConfigRef',
  {
    refId: 'int',
    /** The most partners behind the stage. */
    partner: 'int',
    /** Up to how many tickets come back. */
    pkCount: 'int',
  },
  'refId',
);

export const buildingStarNewPlayStageRewardRef = table(
  'BuildingStarNewPlayStageRewardRef',
  { refId: 'int', score: 'int', reward: 'reward' },
  'refId',
);

export const buildingStarNewRankRewardRef = table(
  'BuildingStarNewRankRewardRef',
  { refId: 'int', rank: 'str', designation: 'reward', reward: 'reward' },
  'refId',
);

/** What partners are good at behind a stage. */
export const talentLabelRef = table(
  'TalentLabelRef',
  { refId: 'int', labelBg: 'str@getBuildingNewStar', labelName: 'text', labelColor: 'str', strokeColor: 'str' },
  'refId',
);

// What the week's activity brings

/** Ids joined by commas. */
const wishes = {
  suggestStyleRefIds: 'str',
  suggestLabelRefIds: 'str',
  suggestClothingRefIds: 'str',
} as const satisfies Columns;

/** The script of a week, and whom it asks for. */
export const buildingStarNewStyleRef = table(
  'buildingStarNewStyleRef',
  {
    refId: 'int',
    /** Names its stages. */
    scriptId: 'int',
    scriptName: 'text',
    scriptDesc: 'text',
    scriptPoster: 'str@getBuildingNewStar',
    partnerLables: 'str',
    ...wishes,
  },
  'refId',
);

/** The stages of a script, by role. The last one has no contest. */
export const buildingStarNewPlayRef = table('buildingStarNewPlayRef', {
  refId: 'int',
  difficulty: 'int',
  stageId: 'int',
  stageTitle: 'text',
  stageDesc: 'text',
  plotId: 'int',
  clothingStageRefId: 'int',
});

export const buildingStarNewPlayBuffRef = table(
  'buildingStarNewPlayBuffRef',
  { refId: 'int', desc: 'text', effect: 'int' },
  'refId',
);

export const buildingStarNewClothingStageRef = table(
  'buildingStarNewClothingStageRef',
  clothingStageRef.columns,
  'refId',
);
