import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';

interface Medal {
  readonly imgPlace: Image;
  readonly lbPlace: Label;
}

const MEDALS = 3;
const MEDAL_DROP = 12;

/** A place on a board, or 0 for none. The first three wear a medal, when they have earned it. */
export function showPlace({ imgPlace, lbPlace }: Medal, place: number, isEarned = place > 0): void {
  const hasMedal = isEarned && place <= MEDALS;
  imgPlace.skin = hasMedal ? 'ui/kit/icon/medal.png' : 'ui/kit/medal.png';
  lbPlace.text = place || '-';
  lbPlace.role = hasMedal ? 'count' : 'figure';
  // The disc hangs below its ribbon.
  lbPlace.y = hasMedal ? MEDAL_DROP : 0;
}
