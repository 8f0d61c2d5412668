import type { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';

interface Stage {
  /** Set of the play, visible through the opening of `imgStage`. */
  readonly imgPoster: Image;
  readonly imgStage: Image;
}

/** Number of painted sets. Further scripts, which operators may add, reuse them in turn. */
const SETS = 4;

/** Shows the stage with the set that belongs to a script. */
export function showStage({ imgPoster, imgStage }: Stage, scriptId = 1): void {
  const set = ((scriptId - 1) % SETS) + 1;
  imgPoster.skin = PathUtil.getBuildingStar(`scroll-${set}`);
  imgStage.skin = PathUtil.getBuildingStarStage(set);
}
