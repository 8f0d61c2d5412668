import type { List } from '#engine/ui/List';
import { parseIds } from '#features/wardrobe/dress/DressRules';
import type { DressCollocationTargetView } from '#features/wardrobe/dress/view/DressCollocationTargetView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';

/** Lists the partner traits that raise the audition score this week. */
export function showWantedTraits(listNature: List<number>): void {
  const style = BuildingStarNewProxy.re.getBuildingNewStarMainVO.getCurBuildingStarNewStyleRef();
  listNature.array = parseIds(style?.partnerLables ?? '');
}

interface Wishes {
  readonly panClothingLabel: DressCollocationTargetView;
  readonly listNature: List<number>;
}

/** Shows the partner traits and the clothes that raise the audition score this week. */
export function showWantedLineUp({ listNature, panClothingLabel }: Wishes): void {
  const style = BuildingStarNewProxy.re.getBuildingNewStarMainVO.getCurBuildingStarNewStyleRef();
  showWantedTraits(listNature);
  panClothingLabel.visible = style !== undefined;
  if (style)
    panClothingLabel.setSelectData(style.suggestStyleRefIds, style.suggestLabelRefIds, style.suggestClothingRefIds);
}
