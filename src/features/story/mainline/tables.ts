import { table } from '#data/ref/table';

/** Levels of the story. Ids are 100 x chapter + level. */
export const stageRef = table('StageRef', 'stageRefId', {
  stageRefId: 'int',
  chapterRefId: 'int>ChapterRef',
  levelId: 'int',
  /** A `MainlineLevelType`. */
  type: 'int',
  name: 'text',
  levelDesc: 'text',
  levelIcon: 'str@getPaintingHeadBase',
  /** Ids of the steps in walking order, separated by "#". */
  stepIds: 'str',
  nextStageRefId: 'int>StageRef',
  /** Scenes before and after the level, with the ids 10 x stage + 1 and 10 x stage + 2. */
  enterScriptId: 'int',
  passScriptId: 'int',
  passReward: 'reward',
  /**
   * Contents of the box that the player can open in the chapter view after the level. Its picture is that of the first
   * item.
   */
  boxReward: 'reward',
  clothingStageRefId: 'int>ClothingStageRef',
  pathId: 'int>StagePathRef',
  /** Partners with this power succeed in every errand. */
  powerRequire: 'int',
});

/** Steps of the levels, in files of ten chapters each. `stageRefId` is the id of the step here. */
export const stepRef = {
  ...table('StepRef', 'stageRefId', {
    stageRefId: 'int',
    /** Four ascending limits of power. They separate the five prices in `forwardCost`. */
    powerRequire: 'ints',
    forwardCost: 'ints',
    /** Event at this step, as `MainlineEventType`. */
    lastEventType: 'int',
    enemy: 'str',
    eventId: 'int>StageEventRef',
    /** Items from the box, or for winning the battle. */
    reward: 'reward',
  }),
  when: 'alone',
} as const;

export const chapterRef = table('ChapterRef', 'refId', {
  refId: 'int',
  identityId: 'int>PlayerLevelRef',
  name: 'text',
  desc: 'text',
});

/** Errands and decisions in the story. */
export const stageEventRef = table('StageEventRef', 'eventRefId', {
  eventRefId: 'int',
  title: 'text',
  /** Bonuses for suitable partners on an errand: [kind, value, percent]. */
  buff: 'json',
  optAText: 'text',
  optBText: 'text',
  /** Possible results of each option: [item, count, chance in percent]. */
  optAResult: 'json',
  optBResult: 'json',
  /** A headline and a text for each result, separated by ";". */
  optAResultText: 'text',
  optBResultText: 'text',
  successText: 'text',
  loseText: 'text',
  /** Reward for a successful errand. */
  reward: 'reward',
});

/** Paths through the city: `path` contains the crossing for each step, beginning with the start. */
export const stagePathRef = table('StagePathRef', 'refId', { refId: 'int', path: 'ints', npcGroup: 'ints' });

/** Characters at the steps, and their dialogue. Ids are 10 x stage + step, times are in milliseconds. */
export const stageNpcRef = table('StageNpcRef', 'refId', {
  refId: 'int',
  npcURL: 'str',
  scale: 'num',
  /** If not 0, the character disappears after the player has been there. */
  npcMiss: 'int',
  startWord: 'text',
  startWordTime: 'int',
  npcTalk: 'text',
  npcTalkTime: 'int',
  meTalk: 'text',
  meTalkTime: 'int',
  npcAction: 'str',
  meAction: 'str',
  endWord: 'text',
  endWordTime: 'int',
});
