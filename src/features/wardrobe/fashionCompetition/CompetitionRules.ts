import { idsOf, type Piece, styleValue } from '#features/wardrobe/dress/DressRules';
import { Second } from '#framework/constants';

/** What client and world agree on about the competition. */

interface LikeTimes {
  readonly likeTime: number;
  readonly likeTime2: number;
}

/** `monday` is when the week began, `opened` when the day did on which the server opened: a late first week has hours of its own. */
export const likesOpenAt = ({ likeTime, likeTime2 }: LikeTimes, monday: number, opened: number): number =>
  opened > monday ? opened + likeTime2 * Second : monday + likeTime * Second;

/** What a like adds to an entry. */
export const LIKE_POINTS = 5;

/** What an outfit is worth before anybody likes it: each piece in its main style, twice where the round recommends it. */
export const entryValue = (outfit: readonly Piece[], recommend: string): number =>
  outfit.reduce((sum, piece) => {
    const [style = 0] = idsOf(piece.mainStyleRefId);
    return sum + styleValue(piece, style) * (idsOf(recommend).includes(piece.refId) ? 2 : 1);
  }, 0);
