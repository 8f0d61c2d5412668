import { type Piece, parseIds, styleValue } from '#features/wardrobe/dress/DressRules';
import { Second } from '#framework/constants';

/** Rules of the fashion competition that client and local server share. */

interface LikeTimes {
  readonly likeTime: number;
  readonly likeTime2: number;
}

/**
 * Time at which likes open. `monday` is the start of the week, `opened` the start of the day on which the server
 * opened. If the server opened later than Monday in this week, `likeTime2` applies, counted from that day.
 */
export const likesStartTime = ({ likeTime, likeTime2 }: LikeTimes, monday: number, opened: number): number =>
  opened > monday ? opened + likeTime2 * Second : monday + likeTime * Second;

/** Points that a like adds to an entry's score. */
export const LIKE_POINTS = 5;

/**
 * Score of an entry without likes: the values of its pieces in their main style. Pieces that the round recommends count
 * twice.
 */
export const entryBaseScore = (outfit: readonly Piece[], recommend: string): number =>
  outfit.reduce((sum, piece) => {
    const [style = 0] = parseIds(piece.mainStyleRefId);
    return sum + styleValue(piece, style) * (parseIds(recommend).includes(piece.refId) ? 2 : 1);
  }, 0);
