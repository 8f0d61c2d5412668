import type { Image } from '#engine/ui/Image';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { PathUtil } from '#framework/util/PathUtil';
import type { FigurePanel } from '#kit/figure/FigurePanel';
import { BuildingStarProxy } from '../BuildingStarProxy';
import {
  BuildingStarPlayDifficultyRefMgr,
  BuildingStarPlayRefMgr,
  type TroupePlay,
  type TroupeRole,
} from '../BuildingStarRefs';

interface Set {
  readonly imgPoster: Image;
  readonly figure: FigurePanel;
}

/** Finds a theatre role and the play that it belongs to; undefined if the id is unknown. */
export function roleWithPlay(
  difficultyRefId: number,
): { readonly role: TroupeRole; readonly play: TroupePlay } | undefined {
  const role = BuildingStarPlayDifficultyRefMgr.it.getBuildingStarPlayDifficultyRef(difficultyRefId);
  const play = role && BuildingStarPlayRefMgr.it.getBuildingStarPlayRefById(role.type);
  return play ? { role, play } : undefined;
}

/** Shows the poster of a role's play behind the player's figure, dressed as in the last audition or act. */
export function showRolePoster({ imgPoster, figure }: Set, difficultyRefId: number): void {
  const poster = roleWithPlay(difficultyRefId)?.play.poster3;
  if (poster) imgPoster.skin = PathUtil.getBuildingStar(poster);
  const { costume } = BuildingStarProxy.re;
  void figure.wear(costume.length > 0 ? costume : DressProxy.re.getDressClothes());
}
