import type { List } from '#engine/ui/List';
import { trackTap } from '#kit/dialog/trackTap';
import { DressCollocationTargetViewUI } from '#ui/dress/DressCollocationTargetView';
import { ClothingStageRefMgr } from '../DressRefs';
import { DressUtil } from '../DressUtil';

const CELL = 80;
const [NARROW, EDGE] = [480, 24] as const;

/** Shows the styles and occasions that a contest asks for. A tap opens the list of matching clothes. */
export class DressCollocationTargetView extends DressCollocationTargetViewUI {
  private stage: number | undefined;
  private wishes: readonly [styles: string, labels: string, clothes: string] = ['', '', ''];

  constructor() {
    super();
    this.on('click', this, () => {
      trackTap(this, 'DressCollocationTipsVIew');
      DressUtil.openDressCollocationTipsView(this.stage, true, ...this.wishes);
    });
  }

  setData(stage: number): void {
    const row = ClothingStageRefMgr.it.getClothingStageRefById(stage);
    this.stage = stage;
    this.setSelectData(row.suggestStyleRefIds, row.suggestLabelRefIds, row.suggestClothingRefIds);
  }

  setSelectData(styles: string, labels: string, clothes: string): void {
    this.wishes = [styles, labels, clothes];
    fill(this.listStyle, DressUtil.getStyleRefById(styles));
    fill(this.listLabel, DressUtil.getLabelRefById(labels));
    this.width = Math.max(NARROW, this.hBox.width + 2 * EDGE);
  }
}

/** Fills a list and fits its width to the cells. Hides an empty list, so that the row of lists has no gap. */
function fill(list: List, rows: readonly object[]): void {
  list.visible = rows.length > 0;
  list.width = rows.length * (CELL + list.spaceX) - list.spaceX;
  list.array = rows;
}
