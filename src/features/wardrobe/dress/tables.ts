import { type Columns, table } from '#data/ref/table';

/** One column for each scoring style. */
const STYLES = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12] as const;
type StyleId = (typeof STYLES)[number];

const forStyles = <N extends string>(name: N): { readonly [K in `${N}${StyleId}`]: 'str' } =>
  Object.fromEntries(STYLES.map((style) => [name + style, 'str'])) as { readonly [K in `${N}${StyleId}`]: 'str' };

/** Pieces of clothing; each is also an item. */
export const clothingRef = table('ClothingRef', 'refId', {
  refId: 'int>ItemRef',
  name: 'text',
  typeRefId: 'int>ClothingTypeRef',
  suitRefId: 'int>ClothingSuitRef',
  clothingAttrRefId: 'int',
  /** Styles joined by commas. */
  mainStyleRefId: 'str',
  labelRefId: 'int>ClothingLabelRef',
  /** "style_value" */
  ...forStyles('styleValue'),
  /** Where a look at it goes: "x_y_scale", x and y as shares of the figure. */
  focusConfig: 'str',
  /** The picture behind whoever wears it. */
  bg: 'str@getDressBackgroundPath',
  /** 1 = what everybody has; no collection counts it. */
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
  /** In ten-thousandths. */
  weight: 'int',
  hide: 'int',
  incompatibleType: 'ints>ClothingTypeRef',
});

const marked = { refId: 'int', name: 'text', icon: 'str@getSystemIcon' } as const satisfies Columns;

export const clothingParentTypeRef = table('ClothingParentTypeRef', 'refId', marked);
export const clothingStyleRef = table('ClothingStyleRef', 'refId', { ...marked, color: 'str' });
export const clothingLabelRef = table('ClothingLabelRef', 'refId', { ...marked, color: 'str' });
export const clothingSuitTypeRef = table('ClothingSuitTypeRef', 'refId', { refId: 'int', name: 'text' });

/** What contests ask for. Ids are joined by commas. */
export const clothingStageRef = table('ClothingStageRef', 'refId', {
  refId: 'int',
  suggestStyleRefIds: 'str',
  suggestLabelRefIds: 'str',
  suggestClothingRefIds: 'str',
  matchStageLabelEffect: 'int',
  /** "style_ratio" in ten-thousandths; empty = what the constants say. */
  ...forStyles('styleEffectRatio'),
  /** From the first star on: "600_1200#1200_1700#1700_0". */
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

/** How a style value is called from `value` on. */
export const clothingValueEvaluationRef = table('ClothingValueEvaluationRef', 'refId', {
  refId: 'int',
  name: 'text',
  value: 'int',
});

/** What to do for each piece of a suit that no shop sells. */
export const clothesTargetRef = table('ClothesTargetRef', 'id', {
  id: 'int',
  sort: 'int',
  name: 'text',
  icon: 'str@getSuitIcon',
  desc: 'text',
  /** What counts; how much of it stands in `count`. */
  finishCondition: 'goal',
  count: 'int',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

export const directWorkshopSuitUnlockRef = table('DirectWorkshopSuitUnlockRef', 'suitRefId', {
  suitRefId: 'int>ClothingSuitRef',
  lockDesc: 'text',
  /** The player's level that brings the patterns. */
  level: 'int>PlayerLevelRef',
});

/** The pieces of a suit, made one after the other. */
export const directWorkshopMakeClothesRef = table('DirectWorkshopMakeClothesRef', 'refId', {
  refId: 'int',
  suitRefId: 'int>ClothingSuitRef',
  order: 'int',
  cost: 'reward',
  reward: 'reward',
});

/** So many purchases in a sale bring a gift. */
export const garmentShopConfigRef = table('garmentShopConfigRef', [], { activeCount: 'int', activeReward: 'reward' });

/** Pieces of one price, which `desc` tells. */
export const garmentTabRef = table('garmentTabRef', 'refId', { refId: 'int', name: 'text', desc: 'text' });

export const garmentShopRef = table('garmentShopRef', 'refId', {
  refId: 'int',
  area: 'int>garmentTabRef',
  /** The piece comes first. */
  reward: 'reward',
  /** In the sale's tokens; nothing for what is only sold for money. */
  cost: 'reward',
  productId: 'int',
});
