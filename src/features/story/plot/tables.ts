import { type Row, table } from '#data/ref/table';

const columns = {
  dialogueId: 'int',
  /** Id of the scene that the dialogue line belongs to. */
  dialogueGroupId: 'int',
  /**
   * Id of the next dialogue line. The scene ends if it doesn't contain that line, or if that line was already shown.
   */
  next: 'int',
  /** Name of the speaker. "{player}" stands for the player's name. */
  name: 'text',
  desc: 'text',
  /** Kind of line, as `ePlotTalent`: narration, speech or shout of a character or the player, or a choice. */
  talentPos: 'int',
  /** Kind of figure: 1 for a painted character, 2 for the heroine, 3 for a soulmate. */
  iconType: 'int',
  /** Painted character as "person-mood", such as "102-smile", or id of a soulmate. */
  icon: 'str@getPaintingLargeBase@getPaintingHeadBase',
  /** Ids of additional clothes for the heroine, or the facial expression of a soulmate. */
  iconFace: 'str@getItem',
  /** Ids of the figure's clothes, separated by commas. If empty, the figure wears its current clothes. */
  clothId: 'str',
  /**
   * Entrance animations of the figure, separated by "#", such as "1_150_0.5#3_40_0":
   * - 1 or 2 (no difference), percentage, seconds: scales the figure to this percentage of its size
   * - 3, x, y: moves the figure by pixels
   * - 4 or 5: slides the figure in from the left or right
   * - 6: fades the figure in
   */
  iconInMove: 'str',
  /** Exit of the figure: 1 to the right, 2 to the left. Otherwise it disappears at once. */
  iconOutMove: 'int',
  /** Background picture as "place-light", such as "street-night". */
  bg: 'str@getBgJpg',
  bgInMove: 'str',
  bgWaitMove: 'str',
  /** Music as "id_loop_delay_volume": `loop` 1 repeats it, `delay` is in milliseconds, `volume` in per cent. */
  bgm: 'str',
  /** Sound as "name_loop_delay_volume": `loop` 1 repeats it, `delay` is in milliseconds, `volume` in per cent. */
  sound1: 'str',
  sound2: 'str',
  specialEffects: 'str',
  /** Layer in which the effect is shown: 1 behind the figures, 2 in front of everything. */
  specialEffectsType: 'int',
  /** Position and size of the effect as "x_y_scale", in pixels from the middle of the screen and in per cent. */
  specialEffectParam: 'str',
  isGoods: 'int',
  /**
   * Pictures of items that appear with the line, separated by commas. Each name begins with a number by which the
   * pictures are sorted.
   */
  goods: 'str@getPlotThing',
  goodsEnd: 'int',
  /** List of the options in a choice, not their number. Each is [id, text, id of the next dialogue line]. */
  optionCountList: 'json',
} as const;

export type DialogueRow = Row<typeof columns>;
export type PlotOption = readonly [id: number, text: string, next: number];

/** Dialogue lines of the story, in files of ten chapters. Each file is loaded when the player reaches its chapters. */
export const dialogueMainRef = { ...table('DialogueMainRef', 'dialogueId', columns), when: 'alone' } as const;
/** Additional dialogue lines. This table is currently empty. */
export const dialogueSoulmateRef = table('DialogueSoulmateRef', 'dialogueId', columns);
/** Additional dialogue lines. This table is currently empty. */
export const dialogueCardRef = table('DialogueCardRef', 'dialogueId', columns);
/** Dialogue lines of the game's opening scene. */
export const dialogueOtherRef = table('DialogueOtherRef', 'dialogueId', columns);
/** Dialogue lines of the theatre's plays. Their file is loaded when the player begins an act. */
export const dialoguePlayRef = { ...table('DialoguePlayRef', 'dialogueId', columns), when: 'alone' } as const;
