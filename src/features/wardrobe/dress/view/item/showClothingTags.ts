import type { List } from '#engine/ui/List';
import type { ClothingLabel, ClothingStyle } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

interface Card {
  readonly listStyle: List<ClothingStyle>;
  readonly listLabel: List<ClothingLabel>;
}

/** Shows the main styles and the occasions of a piece on its card. Hides empty lists, so that they leave no gap. */
export function showClothingTags(
  { listStyle, listLabel }: Card,
  { mainStyleRefId, labelRefId = 0 }: { readonly mainStyleRefId: string; readonly labelRefId?: number },
): void {
  listStyle.array = DressUtil.getStyleRefById(mainStyleRefId);
  listLabel.array = DressUtil.getLabelRefById(labelRefId);
  for (const list of [listStyle, listLabel]) list.visible = list.length > 0;
}
