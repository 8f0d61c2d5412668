import type { Node } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import { StreetLight } from '#features/town/mainHall/StreetLight';
import { ClothingTypeRefMgr } from '#features/wardrobe/dress/DressRefs';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { FigurePanel } from '#kit/figure/FigurePanel';
import type { HomeViewUI } from '#ui/home/HomeView';

/** The picture behind every home, in tiles. After dark its lamps are lit. */
export function showRooms(ui: HomeViewUI): void {
  const light = ui.addScript(StreetLight);
  for (const [i, tile] of ui.bgBox.children.entries()) {
    if (tile instanceof Image) light.show(tile, BigResPathUtils.getHomeBg(i + 1));
  }
}

/** What stands in the rooms is in the same light. */
export function furnish(ui: HomeViewUI): void {
  const light = ui.addScript(StreetLight);
  for (const { imgSpot } of [ui.boxFarm, ui.boxManor, ui.boxDress, ui.boxDesignWorkshop, ui.boxSoulmate, ui.boxHoney]) {
    light.show(imgSpot, imgSpot.skin);
  }
}

/** Umbrella and train stay at the door. */
export const wornAtHome = (clothes: readonly number[]): number[] =>
  clothes.filter((piece) => !ClothingTypeRefMgr.it.typeOf(piece)?.hide);

/** The lady of the house, as large as her box. */
export const standIn = (box: Node): FigurePanel => box.addChild(new FigurePanel().size(box.width, box.height));
