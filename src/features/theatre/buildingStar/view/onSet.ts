import type { Image } from '#engine/ui/Image';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { PathUtil } from '#framework/util/PathUtil';
import type { FigurePanel } from '#kit/figure/FigurePanel';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarPlayDifficultyRefMgr, BuildingStarPlayRefMgr, type Play, type Role } from '../BuildingStarRefs';

interface Set {
  readonly imgPoster: Image;
  readonly figure: FigurePanel;
}

/** A role and its play. */
export function partOf(difficultyRefId: number): { readonly role: Role; readonly play: Play } | undefined {
  const role = BuildingStarPlayDifficultyRefMgr.it.getBuildingStarPlayDifficultyRef(difficultyRefId);
  const play = role && BuildingStarPlayRefMgr.it.getBuildingStarPlayRefById(role.type);
  return play ? { role, play } : undefined;
}

/** Puts her among the others of a play, in what she last wore for the troupe. */
export function showOnSet({ imgPoster, figure }: Set, difficultyRefId: number): void {
  const poster = partOf(difficultyRefId)?.play.poster3;
  if (poster) imgPoster.skin = PathUtil.getBuildingStar(poster);
  const { costume } = BuildingStarProxy.re;
  void figure.wear(costume.length > 0 ? costume : DressProxy.re.getDressClothes());
}
