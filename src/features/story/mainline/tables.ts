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
  /**
   * Ids of the scenes before and after the level: 10 x `stageRefId` + 1 and 10 x `stageRefId` + 2. 0 if there is no
   * scene.
   */
  enterScriptId: 'int',
  passScriptId: 'int',
  passReward: 'reward',
  /**
   * Contents of the reward box that the player can open in the chapter view after the level. The box shows the picture
   * of its first item.
   */
  boxReward: 'reward',
  clothingStageRefId: 'int>ClothingStageRef',
  pathId: 'int>StagePathRef',
  /** Power that a partner needs for the highest chance of success in the errands of this story level. */
  powerRequire: 'int',
});

/** Steps of the story levels. Each file contains the steps of ten chapters. Here, `stageRefId` is the id of a step. */
export const stepRef = {
  ...table('StepRef', 'stageRefId', {
    stageRefId: 'int',
    /**
     * Four power limits, in ascending order. The number of limits that the player's line-up reaches is the index of the
     * step's price in `forwardCost`.
     */
    powerRequire: 'ints',
    forwardCost: 'ints',
    /** Type of the event at this step, as `MainlineEventType`. */
    lastEventType: 'int',
    enemy: 'str',
    eventId: 'int>StageEventRef',
    /** Items that the player finds in the box at this step, or gets for winning the battle. */
    reward: 'reward',
  }),
  when: 'alone',
} as const;

/** Chapters of the story. `identityId` is the player level that unlocks the chapter. */
export const chapterRef = table('ChapterRef', 'refId', {
  refId: 'int',
  identityId: 'int>PlayerLevelRef',
  name: 'text',
  desc: 'text',
});

/** Story events in which the player sends a partner on an errand or chooses one of two options. */
export const stageEventRef = table('StageEventRef', 'eventRefId', {
  eventRefId: 'int',
  title: 'text',
  /**
   * Power bonuses for partners who suit the errand, each as [attribute, value, percent]. Attributes: 1 for the country,
   * 2 for the growing type, 3 for the gender.
   */
  buff: 'json',
  optAText: 'text',
  optBText: 'text',
  /** Items that each option can bring, as [item id, count, chance in percent]. The player gets one of them. */
  optAResult: 'json',
  optBResult: 'json',
  /** Result texts of an option: a headline, then a text for each item that the option can bring. Separated by ";". */
  optAResultText: 'text',
  optBResultText: 'text',
  successText: 'text',
  loseText: 'text',
  /** Reward for a successful errand. */
  reward: 'reward',
});

/** Walking routes on the city map. `path` lists the crossings where the level starts and where each step ends. */
export const stagePathRef = table('StagePathRef', 'refId', { refId: 'int', path: 'ints', npcGroup: 'ints' });

/** Characters at the steps of a story level, with their dialogue. Ids: 10 x level id + step. Times are in ms. */
export const stageNpcRef = table('StageNpcRef', 'refId', {
  refId: 'int',
  npcURL: 'str',
  scale: 'num',
  /** If not 0, this character is no longer shown when the map reopens after the player's visit. */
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
