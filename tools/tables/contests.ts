import { fullRow } from '#data/ref/table';
import { judgeOutfit, type Stage } from '#features/wardrobe/dress/DressRules';
import { clothingStageRef, clothingSuitRef } from '#features/wardrobe/dress/tables';
import { pieces } from '#world/kit/clothes';
import { loadRows } from '#world/kit/tables';

/** What she is asked to dress for. */
export interface Contest {
  /** "4,3": the first counts most. */
  readonly styles: string;
  readonly label: number;
  /** Fits it. */
  readonly suit: number;
}

export const piecesOf = (suit: number): readonly number[] => loadRows(clothingSuitRef).get(suit)!.clothingRefIds;

/** Whoever wears a dress wears neither of these. */
const [TOP, BOTTOM] = [4, 5];
/** What she gets there without each single piece. */
const MOST_CLOTHES = 0.9;

/** What the best dress and the best of all else are worth together. */
export function bestScore(stage: Stage): number {
  const best = new Map<number, number>();
  for (const piece of pieces.values()) {
    const worth = judgeOutfit([piece], stage).scoreInfo.reduce((sum, { score }) => sum + score, 0);
    best.set(piece.typeRefId, Math.max(worth, best.get(piece.typeRefId) ?? 0));
  }
  return [...best].reduce((sum, [type, worth]) => ([TOP, BOTTOM].includes(type) ? sum : sum + worth), 0);
}

const hundreds = (score: number): number => 100 * Math.floor(score / 100);

/** Not all styles have clothes for so high a score: there the second and the third star come closer. */
function withinReach([least, middle, most]: Stars, best: number): Stars {
  const top = hundreds(MOST_CLOTHES * best);
  return top < most ? [least, hundreds((least + top) / 2), top] : [least, middle, most];
}

/** The scores that bring them. */
export type Stars = readonly [least: number, middle: number, most: number];

/** A row for the judges. `targetScoreRanges` are the scores of its stars: "800_1600#1600_2400#2400_0". */
export function contestRow(refId: number, { styles, label, suit }: Contest, stars: Stars) {
  const row = {
    refId,
    suggestStyleRefIds: styles,
    suggestLabelRefIds: `${label}`,
    suggestClothingRefIds: piecesOf(suit).join(),
    matchStageLabelEffect: 15000,
    ...Object.fromEntries(styles.split(',').map((style) => [`styleEffectRatio${style}`, `${style}_10000`])),
  };
  const scores = withinReach(stars, bestScore(fullRow(clothingStageRef, row)));
  return { ...row, targetScoreRanges: scores.map((score, i) => `${score}_${scores[i + 1] ?? 0}`).join('#') };
}
