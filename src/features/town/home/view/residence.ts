import type { Node } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import { DayOrEveningPictures } from '#features/town/mainHall/DayOrEveningPictures';
import { ClothingTypeRefMgr } from '#features/wardrobe/dress/DressRefs';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { FigurePanel } from '#kit/figure/FigurePanel';
import type { HomeViewUI } from '#ui/home/HomeView';

/** Shows the background picture of a home, with lit lamps in the evening. */
export function showHomeBackground(ui: HomeViewUI): void {
  const light = ui.addScript(DayOrEveningPictures);
  for (const [i, tile] of ui.bgBox.children.entries()) {
    if (tile instanceof Image) light.show(tile, BigResPathUtils.getHomeBg(i + 1));
  }
}

/** Shows the home's furniture in the day or evening version, like the background. */
export function showFurniture(ui: HomeViewUI): void {
  const light = ui.addScript(DayOrEveningPictures);
  for (const { imgSpot } of [ui.boxFarm, ui.boxManor, ui.boxDress, ui.boxDesignWorkshop, ui.boxSoulmate, ui.boxHoney]) {
    light.show(imgSpot, imgSpot.skin);
  }
}

/** Returns the clothes without those that players don't wear at home, such as umbrellas and dress trains. */
export const clothesWornAtHome = (clothes: readonly number[]): number[] =>
  clothes.filter((piece) => !ClothingTypeRefMgr.it.typeOf(piece)?.hide);

/** Adds a figure of a player to a box, in the size of the box. */
export const addFigure = (box: Node): FigurePanel => box.addChild(new FigurePanel().size(box.width, box.height));
