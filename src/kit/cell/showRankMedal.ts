import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';

interface Medal {
  readonly imgPlace: Image;
  readonly lbPlace: Label;
}

const MEDALS = 3;
const MEDAL_DROP = 12;

/**
 * Shows a rank, or "-" if it is 0. Ranks 1 to 3 get a medal. If `isEarned` is false, for example because the score is
 * 0, no rank gets a medal.
 */
export function showRankMedal({ imgPlace, lbPlace }: Medal, place: number, isEarned = place > 0): void {
  const hasMedal = isEarned && place <= MEDALS;
  imgPlace.skin = hasMedal ? 'ui/kit/icon/medal.png' : 'ui/kit/medal.png';
  lbPlace.text = place || '-';
  lbPlace.role = hasMedal ? 'count' : 'figure';
  // Move the number down to the medal's disc, which hangs below its ribbon.
  lbPlace.y = hasMedal ? MEDAL_DROP : 0;
}
