import { type Row, table } from '#data/ref/table';

const columns = {
  dialogueId: 'int',
  /** Scene that the line belongs to. */
  dialogueGroupId: 'int',
  /** Next line. The scene ends if it has no such line, or if the line was already shown. */
  next: 'int',
  /** Name of the speaker. "{player}" stands for the player's name. */
  name: 'text',
  desc: 'text',
  /** Layout of the line, an `ePlotTalent`. */
  talentPos: 'int',
  /** Kind of figure: 1 for a painted character, 2 for the heroine, 3 for a soulmate. */
  iconType: 'int',
  /** Painted character as "person-mood", such as "102-smile", or id of a soulmate. */
  icon: 'str@getPaintingLargeBase@getPaintingHeadBase',
  /** Piece that the heroine wears in addition, or facial expression of a soulmate. */
  iconFace: 'str@getItem',
  /** Ids of the figure's clothes, separated by commas. If empty, it wears its current ones. */
  clothId: 'str',
  /** Entrance of the figure, as "kind_a_b". Several are joined by "#". */
  iconInMove: 'str',
  /** Exit of the figure: 1 to the right, 2 to the left. Otherwise it disappears at once. */
  iconOutMove: 'int',
  /** Background picture as "place-light", such as "street-night". */
  bg: 'str@getBgJpg',
  bgInMove: 'str',
  bgWaitMove: 'str',
  /** Music as "id_loops_delay_volume", with the delay in milliseconds and the volume in per cent. */
  bgm: 'str',
  /** Sound in the same form as `bgm`, with a name in place of the id. */
  sound1: 'str',
  sound2: 'str',
  specialEffects: 'str',
  /** Layer of the effect: 1 behind the figures, 2 in front of everything. */
  specialEffectsType: 'int',
  /** Position and size of the effect as "x_y_scale", in pixels from the middle of the screen and in per cent. */
  specialEffectParam: 'str',
  isGoods: 'int',
  /** Pictures of items as "order_picture", separated by commas. */
  goods: 'str@getPlotThing',
  goodsEnd: 'int',
  /** Options of a choice, each as [id, text, next line]. */
  optionCountList: 'json',
} as const;

export type DialogueRow = Row<typeof columns>;
export type PlotOption = readonly [id: number, text: string, next: number];

/** Scenes of the story. Each file holds ten chapters and is loaded when the player reaches them. */
export const dialogueMainRef = { ...table('DialogueMainRef', 'dialogueId', columns), when: 'alone' } as const;
export const dialogueSoulmateRef = table('DialogueSoulmateRef', 'dialogueId', columns);
export const dialogueCardRef = table('DialogueCardRef', 'dialogueId', columns);
export const dialogueOtherRef = table('DialogueOtherRef', 'dialogueId', columns);
