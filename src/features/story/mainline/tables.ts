import { table } from '#data/ref/table';

/** The levels of the story; a level's id is 100 x chapter + level. */
export const stageRef = table('StageRef', 'stageRefId', {
  stageRefId: 'int',
  chapterRefId: 'int>ChapterRef',
  levelId: 'int',
  /** A `MainlineLevelType`. */
  type: 'int',
  name: 'text',
  levelDesc: 'text',
  levelIcon: 'str@getPaintingHeadBase',
  /** In walking order, joined by "#". */
  stepIds: 'str',
  nextStageRefId: 'int>StageRef',
  /** Groups of dialogue: 10 x stage + 1 when it begins, + 2 when it is passed. */
  enterScriptId: 'int',
  passScriptId: 'int',
  passReward: 'reward',
  /** Waits in the chapter view; its first item is the box's picture. */
  boxReward: 'reward',
  clothingStageRefId: 'int>ClothingStageRef',
  pathId: 'int>StagePathRef',
  /** Whoever is this strong succeeds with every errand. */
  powerRequire: 'int',
});

/** The steps of ten chapters in each file, by their own ids. */
export const stepRef = {
  ...table('StepRef', 'stageRefId', {
    stageRefId: 'int',
    /** Four limits of power between five prices. */
    powerRequire: 'ints',
    forwardCost: 'ints',
    /** The `MainlineEventType` that waits there. */
    lastEventType: 'int',
    enemy: 'str',
    eventId: 'int>StageEventRef',
    /** What a box holds, or a battle brings. */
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

/** Errands and decisions. */
export const stageEventRef = table('StageEventRef', 'eventRefId', {
  eventRefId: 'int',
  title: 'text',
  /** [kind, value, percent]: who is good at this errand. */
  buff: 'json',
  optAText: 'text',
  optBText: 'text',
  /** [item, count, chance in per cent] */
  optAResult: 'json',
  optBResult: 'json',
  /** A headline, then a line for each outcome, joined by ";". */
  optAResultText: 'text',
  optBResultText: 'text',
  successText: 'text',
  loseText: 'text',
  /** Of an errand. */
  reward: 'reward',
});

/** The ways through the city: a node for each count of steps. */
export const stagePathRef = table('StagePathRef', 'refId', { refId: 'int', path: 'ints', npcGroup: 'ints' });

/** Who stands at a step, 10 x stage + step, and what is said there. Times in milliseconds. */
export const stageNpcRef = table('StageNpcRef', 'refId', {
  refId: 'int',
  npcURL: 'str',
  scale: 'num',
  /** Gone once she was there. */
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
