/*
 * Draws a popularity level onto a bar, with the images and outline colour supplied by the caller.
 */
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { PathUtil } from '#framework/util/PathUtil';
import type { PopularityLevelRow } from '../../BuildingStarRefs';

/**
 * Lists just the parts that get drawn, so views of different classes can share the function if
 * they have these four children.
 */
interface Bar {
  readonly imgBg: Image;
  readonly imgItem: Image;
  readonly labLevel: Label;
  readonly labName: Label;
}

interface Style {
  readonly bg: string;
  readonly item: string;
  readonly stroke: string;
}

export function showPopularityLevel(bar: Bar, { refId, name }: PopularityLevelRow, { bg, item, stroke }: Style): void {
  bar.imgBg.skin = PathUtil.getBuildingStar(bg);
  bar.imgItem.skin = PathUtil.getBuildingStar(item);
  bar.labLevel.text = `LV${refId}`;
  bar.labName.text = name;
  for (const label of [bar.labLevel, bar.labName]) label.strokeColor = stroke;
}
