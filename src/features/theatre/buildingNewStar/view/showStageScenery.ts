import type { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';

interface Stage {
  /** Painted scenery of the play, visible through the opening in `imgStage`. */
  readonly imgPoster: Image;
  readonly imgStage: Image;
}

/** Number of scenery images. Plays with a higher script id reuse these images in the same order. */
const SETS = 4;

/** Shows the stage with the scenery for a play's script. */
export function showStageScenery({ imgPoster, imgStage }: Stage, scriptId = 1): void {
  const set = ((scriptId - 1) % SETS) + 1;
  imgPoster.skin = PathUtil.getBuildingStar(`scroll-${set}`);
  imgStage.skin = PathUtil.getBuildingStarStage(set);
}
