import type { List } from '#engine/ui/List';
import type { Label, Style } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

interface Card {
  readonly listStyle: List<Style>;
  readonly listLabel: List<Label>;
}

/** Shows the main styles and the occasions of a piece on its card. Hides empty lists, so that they leave no gap. */
export function showTags(
  { listStyle, listLabel }: Card,
  { mainStyleRefId, labelRefId = 0 }: { readonly mainStyleRefId: string; readonly labelRefId?: number },
): void {
  listStyle.array = DressUtil.getStyleRefById(mainStyleRefId);
  listLabel.array = DressUtil.getLabelRefById(labelRefId);
  for (const list of [listStyle, listLabel]) list.visible = list.length > 0;
}
