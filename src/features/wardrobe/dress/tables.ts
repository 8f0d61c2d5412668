import { type Columns, table } from '#data/ref/table';

/** Ids of the scoring styles. Tables have a column for each of them. */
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
  /** Score in each style: "style_value", such as "4_20". */
  ...forStyles('styleValue'),
  /** Zoom that shows the piece on a figure: "x_y_scale", x and y as fractions of the figure's size. */
  focusConfig: 'str',
  /** Background behind a figure that wears the piece. */
  bg: 'str@getDressBackgroundPath',
  /** 1 = basic clothes that every player has. The wardrobe doesn't list them. */
  baseClothes: 'int',
});

const power = { minAtk: 'ints', maxAtk: 'ints', minHp: 'ints', maxHp: 'ints' } as const satisfies Columns;

export const clothingAttrRef = table('ClothingAttrRef', ['refId', 'level'], {
  refId: 'int',
  level: 'int',
  operate: 'ints',
  ...power,
});

export const clothingTypeRef = table('ClothingTypeRef', 'refId', {
  refId: 'int',
  name: 'text',
  parentTypeRefId: 'int>ClothingParentTypeRef',
  /** Weight in contest scores, in ten-thousandths. */
  weight: 'int',
  hide: 'int',
  incompatibleType: 'ints>ClothingTypeRef',
});

const marked = { refId: 'int', name: 'text', icon: 'str@getSystemIcon' } as const satisfies Columns;

export const clothingParentTypeRef = table('ClothingParentTypeRef', 'refId', marked);
export const clothingStyleRef = table('ClothingStyleRef', 'refId', { ...marked, color: 'str' });
export const clothingLabelRef = table('ClothingLabelRef', 'refId', { ...marked, color: 'str' });
export const clothingSuitTypeRef = table('ClothingSuitTypeRef', 'refId', { refId: 'int', name: 'text' });

/** Requirements of contests. Ids are joined by commas. */
export const clothingStageRef = table('ClothingStageRef', 'refId', {
  refId: 'int',
  suggestStyleRefIds: 'str',
  suggestLabelRefIds: 'str',
  suggestClothingRefIds: 'str',
  matchStageLabelEffect: 'int',
  /** "style_ratio" in ten-thousandths. Empty = the default from the table of constants. */
  ...forStyles('styleEffectRatio'),
  /** Score range of each star, from the first on: "600_1200#1200_1700#1700_0". 0 = no upper limit. */
  targetScoreRanges: 'str',
});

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

export const clothingSuitExpLevelRef = table('ClothingSuitExpLevelRef', ['refId', 'expLevel'], {
  refId: 'int',
  expLevel: 'int',
  expStage: 'int',
  exp: 'int',
  effect: 'json',
});

export const clothingSuitExpStageRef = table('ClothingSuitExpStageRef', ['refId', 'stage'], {
  refId: 'int>ClothingSuitRef',
  stage: 'int',
  cost: 'reward',
  effect: 'json',
  desc: 'text',
  skill: 'str',
});

export const clothingSuitAttrRef = table('ClothingSuitAttrRef', 'refId', { refId: 'int>ClothingSuitRef', ...power });

export const clothingBackgroundRef = table('ClothingBackgroundRef', 'refId', {
  refId: 'int@getDressBackgroundPath',
  name: 'text',
});

export const clothingStageRatedRef = table('ClothingStageRatedRef', 'refId', { refId: 'int', name: 'text' });

/** Words that rate a style value. Each applies from `value` on. */
export const clothingValueEvaluationRef = table('ClothingValueEvaluationRef', 'refId', {
  refId: 'int',
  name: 'text',
  value: 'int',
});

/** Tasks that reward the pieces of a suit that no shop sells. */
export const clothesTargetRef = table('ClothesTargetRef', 'id', {
  id: 'int',
  sort: 'int',
  name: 'text',
  icon: 'str@getSuitIcon',
  desc: 'text',
  /** Action that counts. `count` is the required number. */
  finishCondition: 'goal',
  count: 'int',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

export const directWorkshopSuitUnlockRef = table('DirectWorkshopSuitUnlockRef', 'suitRefId', {
  suitRefId: 'int>ClothingSuitRef',
  lockDesc: 'text',
  /** Player level at which the workshop offers the suit. */
  level: 'int>PlayerLevelRef',
});

/** Pieces of a workshop suit. They are made one after another, by `order`. */
export const directWorkshopMakeClothesRef = table('DirectWorkshopMakeClothesRef', 'refId', {
  refId: 'int',
  suitRefId: 'int>ClothingSuitRef',
  order: 'int',
  cost: 'reward',
  reward: 'reward',
});

/** Gift of a clothes sale: `activeCount` purchases bring `activeReward`. */
export const garmentShopConfigRef = table('garmentShopConfigRef', [], { activeCount: 'int', activeReward: 'reward' });

/** Tabs of a clothes sale. Each contains the pieces of one price, which `desc` names. */
export const garmentTabRef = table('garmentTabRef', 'refId', { refId: 'int', name: 'text', desc: 'text' });

export const garmentShopRef = table('garmentShopRef', 'refId', {
  refId: 'int',
  area: 'int>garmentTabRef',
  /** The first item is the piece of clothing. */
  reward: 'reward',
  /** Price in sale tokens. Empty if the piece is only sold for money. */
  cost: 'reward',
  productId: 'int',
});
