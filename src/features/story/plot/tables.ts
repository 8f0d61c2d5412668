import { type Row, table } from '#data/ref/table';

const columns = {
  dialogueId: 'int',
  /** The scene that the line belongs to. */
  dialogueGroupId: 'int',
  /** The line after this one. Anything but a line of the scene that wasn't shown yet ends the scene. */
  next: 'int',
  /** Who speaks; "{player}" is the player. */
  name: 'text',
  desc: 'text',
  /** An `ePlotTalent`. */
  talentPos: 'int',
  /** 1: a painting, 2: the heroine, 3: a soulmate. */
  iconType: 'int',
  /** Of a painting "person-mood", such as "102-smile"; of a soulmate his id. */
  icon: 'str@getPaintingLargeBase@getPaintingHeadBase',
  /** A piece that the heroine wears for this line, or what a soulmate does. */
  iconFace: 'str@getItem',
  /** What she wears instead of her own clothes, separated by commas. */
  clothId: 'str',
  /** "kind_a_b", several joined by "#". */
  iconInMove: 'str',
  /** The figure leaves to the right with 1, to the left with 2. */
  iconOutMove: 'int',
  /** "place-light", such as "street-night". */
  bg: 'str@getBgJpg',
  bgInMove: 'str',
  bgWaitMove: 'str',
  /** "id_loops_delay_volume", the volume in per cent. */
  bgm: 'str',
  /** The same, with a sound's name. */
  sound1: 'str',
  sound2: 'str',
  specialEffects: 'str',
  /** 1: behind the figures, 2: over everything. */
  specialEffectsType: 'int',
  /** "x_y_scale": from the middle of the screen, the scale in per cent. */
  specialEffectParam: 'str',
  isGoods: 'int',
  /** "order_picture", several joined by commas. */
  goods: 'str@getPlotThing',
  goodsEnd: 'int',
  /** Of a choice: [id, text, next line] for each. */
  optionCountList: 'json',
} as const;

export type DialogueRow = Row<typeof columns>;
export type PlotOption = readonly [id: number, text: string, next: number];

/** Scenes of the story: a file for ten chapters, which comes when she gets there. */
export const dialogueMainRef = { ...table('DialogueMainRef', 'dialogueId', columns), when: 'alone' } as const;
export const dialogueSoulmateRef = table('DialogueSoulmateRef', 'dialogueId', columns);
export const dialogueCardRef = table('DialogueCardRef', 'dialogueId', columns);
export const dialogueOtherRef = table('DialogueOtherRef', 'dialogueId', columns);
