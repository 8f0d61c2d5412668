import { fullRow } from '#data/ref/table';
import { type ContestStage, judgeOutfit } from '#features/wardrobe/dress/DressRules';
import { clothingStageRef, clothingSuitRef } from '#features/wardrobe/dress/tables';
import { clothingRows } from '#world/kit/clothes';
import { loadRows } from '#world/kit/tables';

/** Theme of an outfit contest: the styles and the occasion (`label`) of the clothes that score best. */
export interface ContestTheme {
  /** Style ids, the most important first: "4,3". */
  readonly styles: string;
  readonly label: number;
  /** Id of an outfit that suits the contest. Its pieces are suggested to the player. */
  readonly suit: number;
}

export const suitPieceIds = (suit: number): readonly number[] => loadRows(clothingSuitRef).get(suit)!.clothingRefIds;

/** Types of the pieces that a dress replaces. */
const [TOP, BOTTOM] = [4, 5];
/**
 * Maximum score that three stars may require, as a share of the best possible score. Players then don't need every
 * single piece.
 */
const MOST_CLOTHES = 0.9;

/** Returns the best possible score in a contest. The outfit has a dress, so tops and bottoms don't count. */
export function maxContestScore(stage: ContestStage): number {
  const best = new Map<number, number>();
  for (const piece of clothingRows.values()) {
    const worth = judgeOutfit([piece], stage).scoreInfo.reduce((sum, { score }) => sum + score, 0);
    best.set(piece.typeRefId, Math.max(worth, best.get(piece.typeRefId) ?? 0));
  }
  return [...best].reduce((sum, [type, worth]) => ([TOP, BOTTOM].includes(type) ? sum : sum + worth), 0);
}

const hundreds = (score: number): number => 100 * Math.floor(score / 100);

/** Lowers the minimum scores for two and three stars if the existing clothes can't reach them. */
function withinReach([least, middle, most]: StarScores, best: number): StarScores {
  const top = hundreds(MOST_CLOTHES * best);
  return top < most ? [least, hundreds((least + top) / 2), top] : [least, middle, most];
}

/** Minimum scores for one, two and three stars. */
export type StarScores = readonly [least: number, middle: number, most: number];

/** Creates a row of the contest table. Lowers the scores for stars if the existing clothes can't reach them. */
export function contestRow(refId: number, { styles, label, suit }: ContestTheme, stars: StarScores) {
  const row = {
    refId,
    suggestStyleRefIds: styles,
    suggestLabelRefIds: `${label}`,
    suggestClothingRefIds: suitPieceIds(suit).join(),
    matchStageLabelEffect: 15000,
    ...Object.fromEntries(styles.split(',').map((style) => [`styleEffectRatio${style}`, `${style}_10000`])),
  };
  const scores = withinReach(stars, maxContestScore(fullRow(clothingStageRef, row)));
  return { ...row, targetScoreRanges: scores.map((score, i) => `${score}_${scores[i + 1] ?? 0}`).join('#') };
}
