import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { constantRef, itemRef } from '#data/ref/tables/tables';
import { type clothingRef, type clothingStageRef, clothingStyleRef, clothingTypeRef } from './tables';

/** Table row of a piece of clothing, such as a dress or a pair of shoes. */
export type Piece = RowOf<typeof clothingRef>;
export type ContestStage = RowOf<typeof clothingStageRef>;
/** Table row of a sub type of clothes, such as tops or shoes. Each belongs to a `ClothingParentType`. */
export type SubType = RowOf<typeof clothingTypeRef>;

export interface OutfitRating {
  readonly star: number;
  readonly scoreInfo: readonly { readonly styleRefId: number; readonly score: number }[];
}

/** Factor for weights and ratios that the design tables store in ten-thousandths. */
export const TEN_THOUSANDTH = 0.0001;
/** Ids of clothing sub types. A dress replaces both top and bottom. */
export const [TOP, BOTTOM, DRESS] = [4, 5, 6] as const;

type Ids = string | number | readonly number[] | null | undefined;

/** Parses ids from a number, a list or a text such as "1,2". */
export const parseIds = (ids: Ids): number[] =>
  (Array.isArray(ids) ? ids : `${ids ?? ''}`.split(',')).map(Number).filter((id) => id > 0);

/** Returns the second number of a pair such as "1_20", 0 if it is missing, or undefined for an empty text. */
const parseSecond = (pair: string | undefined): number | undefined =>
  pair ? Number(pair.split('_')[1] ?? 0) : undefined;

const cell = (row: object, column: string): string | undefined => (row as Record<string, string | undefined>)[column];

/** Value of a piece in a style (such as sweet or playful), before the weights of a contest apply. */
export const styleValue = (piece: object, style: number): number => parseSecond(cell(piece, `styleValue${style}`)) ?? 0;

type Scored = Pick<Piece, 'refId' | 'typeRefId' | 'labelRefId'>;

const constant = (key: string): string => rows(constantRef).get(key)?.value ?? '';

/** Quality of a piece of clothing. 1 is the lowest. */
export const pieceQuality = (piece: number): number => rows(itemRef).get(piece)?.order ?? 1;

function weightOf(piece: Scored, stage: ContestStage): number {
  const weights = constant('CLOTHING_ORDER_WEIGHT').split('#');
  const ofOrder = parseSecond(weights[pieceQuality(piece.refId) - 1] ?? weights.at(-1)) ?? 0;
  const ofType = (rows(clothingTypeRef).get(piece.typeRefId)?.weight ?? 0) * TEN_THOUSANDTH;
  const isWanted = parseIds(stage.suggestLabelRefIds).includes(Number(piece.labelRefId));
  const ofLabel = isWanted ? stage.matchStageLabelEffect * TEN_THOUSANDTH : 1;
  return Number(constant('CLOTHING_COMMON_PARAM')) * TEN_THOUSANDTH * ofOrder * ofType * ofLabel;
}

function ratioOf(stage: ContestStage, style: number): number {
  const ratio = parseSecond(cell(stage, `styleEffectRatio${style}`));
  return (ratio ?? Number(constant('CLOTHING_STAGE_PARAM'))) * TEN_THOUSANDTH;
}

/** Score of a piece in a contest, summed over all styles. */
export function scorePiece(piece: Scored | null | undefined, stage: ContestStage): number {
  if (!piece) return 0;
  const weight = weightOf(piece, stage);
  return rows(clothingStyleRef).reduce(
    (sum, { refId }) => sum + weight * styleValue(piece, refId) * ratioOf(stage, refId),
    0,
  );
}

/** Added to a score before it is rounded down, to compensate for floating-point errors. */
const ROUNDING = 1e-6;

/** Minimum total score for each star, from the first star on. */
export const starThresholds = ({ targetScoreRanges }: ContestStage): number[] =>
  targetScoreRanges
    .split('#')
    .filter(Boolean)
    .map((range) => Number(range.split('_')[0]));

/** Rates an outfit in a contest: the score in each style that the contest asks for, and the number of stars. */
export function judgeOutfit(outfit: readonly Piece[], stage: ContestStage): OutfitRating {
  const scoreInfo = parseIds(stage.suggestStyleRefIds).map((style) => {
    const ratio = ratioOf(stage, style);
    const sum = outfit.reduce((all, piece) => all + weightOf(piece, stage) * styleValue(piece, style) * ratio, 0);
    return { styleRefId: style, score: Math.floor(sum + ROUNDING) };
  });
  const total = scoreInfo.reduce((sum, { score }) => sum + score, 0);
  return { star: starThresholds(stage).filter((least) => total >= least).length, scoreInfo };
}

/** Whether clothes of these sub types can't be worn together, such as a dress and a top. */
export function areSubTypesIncompatible(a: SubType | null | undefined, b: SubType | null | undefined): boolean {
  if (!a || !b) return false;
  return a.refId === b.refId || a.incompatibleType.includes(b.refId) || b.incompatibleType.includes(a.refId);
}

type TypeOf = (piece: number) => SubType | null | undefined;

/** Puts on pieces one after another. Each piece replaces the worn pieces that can't be worn together with it. */
export function putOnPieces(worn: readonly number[], added: readonly number[], typeOf: TypeOf): number[] {
  return added.reduce<number[]>(
    (outfit, piece) => [...outfit.filter((other) => !areSubTypesIncompatible(typeOf(piece), typeOf(other))), piece],
    [...worn],
  );
}

/** Returns the sub types that an outfit lacks. `ways` lists valid combinations: "4_5#6" means 4 and 5, or only 6. */
export function missingTypes(worn: readonly number[], ways: string): number[] {
  const missing: number[] = [];
  for (const way of ways.split('#')) {
    const lacks = way
      .split('_')
      .map(Number)
      .filter((type) => !worn.includes(type));
    if (lacks.length === 0) return [];
    missing.push(...lacks);
  }
  return missing;
}

interface Wardrobe<P> {
  /** Ids of the sub types, in the order of the dressing room's tabs. */
  readonly types: readonly number[];
  owned(type: number): readonly P[];
  sold(type: number): readonly P[];
  score(piece: P): number;
}

/** Selects the best outfit from the owned pieces, and pieces for sale that would improve the outfit. */
export function bestOutfit<P>({ types, owned, sold, score }: Wardrobe<P>): [owned: P[], sold: P[]] {
  const mine = new Map<number, P>();
  const goods = new Map<number, P>();
  for (const type of types) {
    let best = 0;
    for (const piece of owned(type)) {
      if (score(piece) <= best) continue;
      best = score(piece);
      mine.set(type, piece);
    }
    const better = sold(type).findLast((piece) => !mine.has(type) || score(piece) > best);
    if (better) goods.set(type, better);
  }
  const worth = (picks: Map<number, P>, type: number): number => {
    const pick = picks.get(type);
    return pick ? score(pick) : 0;
  };
  /** Removes either the dress or the top and bottom, whichever scores lower. Returns the higher score. */
  const choose = (picks: Map<number, P>): number => {
    const [two, one] = [worth(picks, TOP) + worth(picks, BOTTOM), worth(picks, DRESS)];
    for (const type of two > one ? [DRESS] : [TOP, BOTTOM]) picks.delete(type);
    return Math.max(two, one);
  };
  const reached = choose(mine);
  if (reached > choose(goods)) for (const type of [TOP, BOTTOM, DRESS]) goods.delete(type);
  return [[...mine.values()], [...goods.values()]];
}
