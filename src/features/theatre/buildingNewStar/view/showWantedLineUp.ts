import type { List } from '#engine/ui/List';
import { parseIds } from '#features/wardrobe/dress/DressRules';
import type { DressCollocationTargetView } from '#features/wardrobe/dress/view/DressCollocationTargetView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';

/** Shows the labels that backstage partners should have this week. */
export function showWantedLabels(listNature: List<number>): void {
  const style = BuildingStarNewProxy.re.getBuildingNewStarMainVO.getCurBuildingStarNewStyleRef();
  listNature.array = parseIds(style?.partnerLables ?? '');
}

interface Wishes {
  readonly panClothingLabel: DressCollocationTargetView;
  readonly listNature: List<number>;
}

/** Shows the wanted labels of backstage partners, and the clothes that the jury prefers this week. */
export function showWantedLineUp({ listNature, panClothingLabel }: Wishes): void {
  const style = BuildingStarNewProxy.re.getBuildingNewStarMainVO.getCurBuildingStarNewStyleRef();
  showWantedLabels(listNature);
  panClothingLabel.visible = style !== undefined;
  if (style)
    panClothingLabel.setSelectData(style.suggestStyleRefIds, style.suggestLabelRefIds, style.suggestClothingRefIds);
}
