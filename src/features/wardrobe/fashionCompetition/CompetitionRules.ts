import { type Piece, parseIds, styleValue } from '#features/wardrobe/dress/DressRules';
import { Second } from '#framework/constants';

interface LikeTimes {
  readonly likeTime: number;
  readonly likeTime2: number;
}

/**
 * Returns when players can begin to like entries. The time counts from Monday, or from the server's first day
 * (`opened`) if that is later.
 */
export const likesStartTime = ({ likeTime, likeTime2 }: LikeTimes, monday: number, opened: number): number =>
  opened > monday ? opened + likeTime2 * Second : monday + likeTime * Second;

/** Points that a like adds to an entry's score. */
export const LIKE_POINTS = 5;

/** Score of an outfit in the fashion competition, without likes. Pieces that the round recommends count twice. */
export const entryBaseScore = (outfit: readonly Piece[], recommend: string): number =>
  outfit.reduce((sum, piece) => {
    const [style = 0] = parseIds(piece.mainStyleRefId);
    return sum + styleValue(piece, style) * (parseIds(recommend).includes(piece.refId) ? 2 : 1);
  }, 0);
