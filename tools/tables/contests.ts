import { clothingSuitRef } from '#features/wardrobe/dress/tables';
import { tableOf } from '#world/kit/tables';

/** What she is asked to dress for. */
export interface Contest {
  /** "4,3": the first counts most. */
  readonly styles: string;
  readonly label: number;
  /** Fits it. */
  readonly suit: number;
}

export const piecesOf = (suit: number): readonly number[] => tableOf(clothingSuitRef).get(suit)!.clothingRefIds;

/** A row for the judges. `targetScoreRanges` are the scores of its stars: "800_1600#1600_2400#2400_0". */
export const contestRow = (refId: number, { styles, label, suit }: Contest, targetScoreRanges: string) => ({
  refId,
  suggestStyleRefIds: styles,
  suggestLabelRefIds: `${label}`,
  suggestClothingRefIds: piecesOf(suit).join(),
  matchStageLabelEffect: 15000,
  ...Object.fromEntries(styles.split(',').map((style) => [`styleEffectRatio${style}`, `${style}_10000`])),
  targetScoreRanges,
});
