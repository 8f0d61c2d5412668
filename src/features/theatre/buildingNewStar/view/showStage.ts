import type { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';

interface Stage {
  /** The set of the play, behind the opening of the stage. */
  readonly imgPoster: Image;
  readonly imgStage: Image;
}

/** The stage of a play, by its script. */
export function showStage({ imgPoster, imgStage }: Stage, scriptId = 1): void {
  imgPoster.skin = PathUtil.getBuildingStar(`scroll-${scriptId}`);
  imgStage.skin = PathUtil.getBuildingStarStage(scriptId);
}
