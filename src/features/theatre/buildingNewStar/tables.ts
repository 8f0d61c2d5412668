import { type Columns, table } from '#data/ref/table';
import { clothingStageRef } from '#features/wardrobe/dress/tables';

/** Times of the auditions and of the play, in seconds after the week began. */
export const buildingStarNewTimeRef = table('BuildingStarNewTimeRef', 'refId', {
  refId: 'int',
  startTime: 'int',
  endTime: 'int',
});

/** Roles in a play. To win a role, a player needs a certain rank and enough heat (points from audition matches). */
export const buildingStarNewRankRef = table('BuildingStarNewRankRef', 'refId', {
  refId: 'int',
  /** Range of ranks, e.g. "4#10". Both ends are included. */
  rank: 'str',
  difficulty: 'int@getBuildingNewStarRole',
  /** Minimum heat (points from audition matches) for the role. */
  heat: 'int',
  name: 'text',
});

/** Score bonus of a backstage partner (100 = 1%), by quality, star and number of traits that suit the play. */
export const buildingStarNewPartnerEffectRef = table('BuildingStarNewPartnerEffectRef', 'refId', {
  refId: 'int',
  lableNum: 'int',
  star: 'int',
  qual: 'int',
  addition: 'int',
});

/** Limits for the auditions: number of backstage partners, and of match tickets that are restored over time. */
export const buildingStarNewConfigRef = table('BuildingStarNewConfigRef', 'refId', {
  refId: 'int',
  /** Maximum number of backstage partners. */
  partner: 'int',
  /** Tickets for audition matches are restored over time until the player has this many. */
  pkCount: 'int',
});

/** Rewards for reaching a certain total score in the week's play. */
export const buildingStarNewPlayStageRewardRef = table('BuildingStarNewPlayStageRewardRef', 'refId', {
  refId: 'int',
  score: 'int',
  reward: 'reward',
});

/** Rewards by rank in the theatre's weekly auditions. */
export const buildingStarNewRankRewardRef = table('BuildingStarNewRankRewardRef', 'refId', {
  refId: 'int',
  rank: 'str',
  designation: 'reward',
  reward: 'reward',
});

/** Character traits of partners. Backstage partners add more score if their traits match the week's play. */
export const talentLabelRef = table('TalentLabelRef', 'refId', {
  refId: 'int',
  labelBg: 'str@getBuildingNewStar',
  labelName: 'text',
  labelColor: 'str',
  strokeColor: 'str',
});

// Tables that the server sends with the activity

/** Comma-separated ids of the clothing styles, occasions (labels) and clothes that the jury prefers. */
const wishes = {
  suggestStyleRefIds: 'str',
  suggestLabelRefIds: 'str',
  suggestClothingRefIds: 'str',
} as const satisfies Columns;

/** Theatre plays, one a week in turn, with the partner traits and clothes that raise the audition score. */
export const buildingStarNewStyleRef = table('buildingStarNewStyleRef', 'refId', {
  refId: 'int',
  /** Id of the script. Its acts have this number as `refId` in `buildingStarNewPlayRef`. */
  scriptId: 'int',
  scriptName: 'text',
  scriptDesc: 'text',
  scriptPoster: 'str@getBuildingNewStar',
  partnerLables: 'str',
  ...wishes,
});

/** Acts of each script, by role (`difficulty`). The last act is a story without a contest. */
export const buildingStarNewPlayRef = table('buildingStarNewPlayRef', [], {
  refId: 'int',
  difficulty: 'int',
  stageId: 'int',
  stageTitle: 'text',
  stageDesc: 'text',
  plotId: 'int',
  clothingStageRefId: 'int',
});

/** Score bonuses for the weekly play's contests, in percent, earned with answers in its story. */
export const buildingStarNewPlayBuffRef = table('buildingStarNewPlayBuffRef', 'refId', {
  refId: 'int',
  desc: 'text',
  effect: 'int',
});

/** Outfit contests of the weekly theatre play. The auditions use the contest of the first act. */
export const buildingStarNewClothingStageRef = table(
  'buildingStarNewClothingStageRef',
  'refId',
  clothingStageRef.columns,
);
