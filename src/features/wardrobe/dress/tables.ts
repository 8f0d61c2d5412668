import { type Columns, table } from '#data/ref/table';

/** Ids of the styles in which clothes are scored. Tables with scores have a column for each style. */
const STYLES = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12] as const;
type StyleId = (typeof STYLES)[number];

const forStyles = <N extends string>(name: N): { readonly [K in `${N}${StyleId}`]: 'str' } =>
  Object.fromEntries(STYLES.map((style) => [name + style, 'str'])) as { readonly [K in `${N}${StyleId}`]: 'str' };

/** Pieces of clothing. Each is also an item with the same id. */
export const clothingRef = table('ClothingRef', 'refId', {
  refId: 'int>ItemRef',
  name: 'text',
  typeRefId: 'int>ClothingTypeRef',
  suitRefId: 'int>ClothingSuitRef',
  clothingAttrRefId: 'int',
  /** Ids of the main styles, joined by commas. */
  mainStyleRefId: 'str',
  labelRefId: 'int>ClothingLabelRef',
  /** Score of the piece in each style, as "style_value", such as "4_20". */
  ...forStyles('styleValue'),
  /**
   * Zoom on the part of the figure that wears the piece: "x_y_scale", with x and y as fractions of the figure's size.
   */
  focusConfig: 'str',
  /** Background behind a figure that wears the piece. */
  bg: 'str@getDressBackgroundPath',
  /** 1 = basic clothes that every player has. The wardrobe doesn't list them. */
  baseClothes: 'int',
});

const power = { minAtk: 'ints', maxAtk: 'ints', minHp: 'ints', maxHp: 'ints' } as const satisfies Columns;

/** Attributes that a piece of clothing adds to every partner, by the piece's level. */
export const clothingAttrRef = table('ClothingAttrRef', ['refId', 'level'], {
  refId: 'int',
  level: 'int',
  operate: 'ints',
  ...power,
});

/** Sub types of clothes, such as earrings. A figure can wear one piece of each sub type. */
export const clothingTypeRef = table('ClothingTypeRef', 'refId', {
  refId: 'int',
  name: 'text',
  parentTypeRefId: 'int>ClothingParentTypeRef',
  /** Weight of this type's clothes in contest scores, in ten-thousandths. */
  weight: 'int',
  hide: 'int',
  incompatibleType: 'ints>ClothingTypeRef',
});

const marked = { refId: 'int', name: 'text', icon: 'str@getSystemIcon' } as const satisfies Columns;

/** Main types of clothes, such as jewellery. Each has a tab in the dressing room, and contains sub types. */
export const clothingParentTypeRef = table('ClothingParentTypeRef', 'refId', marked);
/** Styles in which clothes are scored, such as sweet or elegant. */
export const clothingStyleRef = table('ClothingStyleRef', 'refId', { ...marked, color: 'str' });
/** Occasions that clothes are made for, such as a tea party. */
export const clothingLabelRef = table('ClothingLabelRef', 'refId', { ...marked, color: 'str' });
/** Types of suits, such as formal dress. Themes of the suit show ask for certain types. */
export const clothingSuitTypeRef = table('ClothingSuitTypeRef', 'refId', { refId: 'int', name: 'text' });

/** Contest stages: what a contest asks for, and the scores for its stars. Lists of ids are joined by commas. */
export const clothingStageRef = table('ClothingStageRef', 'refId', {
  refId: 'int',
  suggestStyleRefIds: 'str',
  suggestLabelRefIds: 'str',
  suggestClothingRefIds: 'str',
  matchStageLabelEffect: 'int',
  /**
   * Weight of each style in the contest: "style_ratio", with the ratio in ten-thousandths. If empty, a default from the
   * table of constants applies.
   */
  ...forStyles('styleEffectRatio'),
  /** Score ranges for the first, second and third star: "600_1200#1200_1700#1700_0". 0 = no upper limit. */
  targetScoreRanges: 'str',
});

/** Suits: named sets of clothes, with a reward for completing each. */
export const clothingSuitRef = table('ClothingSuitRef', 'refId', {
  refId: 'int',
  name: 'text',
  suitTypeRefId: 'int>ClothingSuitTypeRef',
  clothingRefIds: 'ints>ClothingRef',
  sort: 'int',
  star: 'int',
  order: 'int',
  expLevelRefId: 'int',
  mainStyleRefId: 'str',
  clothingSuitShowBuff: 'int',
  clothingSuitFreeShowBuff: 'int',
  reward: 'reward',
  tip: 'text',
});

/** Levels of suits: experience needed for the next level, and attributes that the level adds to partners. */
export const clothingSuitExpLevelRef = table('ClothingSuitExpLevelRef', ['refId', 'expLevel'], {
  refId: 'int',
  expLevel: 'int',
  expStage: 'int',
  exp: 'int',
  effect: 'json',
});

/** Stages of suits: price of the next stage, attributes for partners, and income bonus for shops. */
export const clothingSuitExpStageRef = table('ClothingSuitExpStageRef', ['refId', 'stage'], {
  refId: 'int>ClothingSuitRef',
  stage: 'int',
  cost: 'reward',
  effect: 'json',
  desc: 'text',
  skill: 'str',
});

/** Attributes that a complete suit adds to every partner. */
export const clothingSuitAttrRef = table('ClothingSuitAttrRef', 'refId', { refId: 'int>ClothingSuitRef', ...power });

/** Background pictures for the dressing room and for shared outfits. */
export const clothingBackgroundRef = table('ClothingBackgroundRef', 'refId', {
  refId: 'int@getDressBackgroundPath',
  name: 'text',
});

/** Comments on the result of a contest, by number of stars (`refId`). */
export const clothingStageRatedRef = table('ClothingStageRatedRef', 'refId', { refId: 'int', name: 'text' });

/** Ratings for the value of a piece in a style, such as "outstanding". `value` is the lowest value for the rating. */
export const clothingValueEvaluationRef = table('ClothingValueEvaluationRef', 'refId', {
  refId: 'int',
  name: 'text',
  value: 'int',
});

/** Clothes targets: tasks whose rewards are the pieces of a suit that no shop sells. */
export const clothesTargetRef = table('ClothesTargetRef', 'id', {
  id: 'int',
  sort: 'int',
  name: 'text',
  icon: 'str@getSuitIcon',
  desc: 'text',
  /** Player action that counts for the task. `count` is the required number. */
  finishCondition: 'goal',
  count: 'int',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

/** Suits that players can make in the design workshop, with the player level that unlocks each suit. */
export const directWorkshopSuitUnlockRef = table('DirectWorkshopSuitUnlockRef', 'suitRefId', {
  suitRefId: 'int>ClothingSuitRef',
  lockDesc: 'text',
  /** Player level that unlocks the suit in the design workshop. */
  level: 'int>PlayerLevelRef',
});

/** Pieces of the suits that the player makes in the design workshop. They are made one after another, by `order`. */
export const directWorkshopMakeClothesRef = table('DirectWorkshopMakeClothesRef', 'refId', {
  refId: 'int',
  suitRefId: 'int>ClothingSuitRef',
  order: 'int',
  cost: 'reward',
  reward: 'reward',
});

/** Gifts of a clothes sale: the player gets `activeReward` for having bought `activeCount` pieces in total. */
export const garmentShopConfigRef = table('garmentShopConfigRef', [], { activeCount: 'int', activeReward: 'reward' });

/** Tabs of a clothes sale. All pieces in a tab have the same price. `desc` is the text of this price. */
export const garmentTabRef = table('garmentTabRef', 'refId', { refId: 'int', name: 'text', desc: 'text' });

/** Pieces in a clothes sale. Each costs tokens of the sale (`cost`) or real money (`productId`). */
export const garmentShopRef = table('garmentShopRef', 'refId', {
  refId: 'int',
  area: 'int>garmentTabRef',
  /** Goods that the player gets. The first item is the piece of clothing. */
  reward: 'reward',
  /** Price in sale tokens. Empty if the piece is only sold for money. */
  cost: 'reward',
  productId: 'int',
});
