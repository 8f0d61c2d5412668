import type { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';

interface Stage {
  /** The set of the play, behind the opening of the stage. */
  readonly imgPoster: Image;
  readonly imgStage: Image;
}

/** Scripts take turns on the sets of the troupe: operators may write more of them. */
const SETS = 4;

/** The stage of a play, by its script. */
export function showStage({ imgPoster, imgStage }: Stage, scriptId = 1): void {
  const set = ((scriptId - 1) % SETS) + 1;
  imgPoster.skin = PathUtil.getBuildingStar(`scroll-${set}`);
  imgStage.skin = PathUtil.getBuildingStarStage(set);
}
