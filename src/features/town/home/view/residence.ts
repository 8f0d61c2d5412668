import type { Node } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import { StreetLight } from '#features/town/mainHall/StreetLight';
import { ClothingTypeRefMgr } from '#features/wardrobe/dress/DressRefs';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { FigurePanel } from '#kit/figure/FigurePanel';
import type { HomeViewUI } from '#ui/home/HomeView';

/** Shows the background picture of a home. At night, its lamps are lit. */
export function showHomeBackground(ui: HomeViewUI): void {
  const light = ui.addScript(StreetLight);
  for (const [i, tile] of ui.bgBox.children.entries()) {
    if (tile instanceof Image) light.show(tile, BigResPathUtils.getHomeBg(i + 1));
  }
}

/** Shows the furniture in the same light as the background. */
export function showFurniture(ui: HomeViewUI): void {
  const light = ui.addScript(StreetLight);
  for (const { imgSpot } of [ui.boxFarm, ui.boxManor, ui.boxDress, ui.boxDesignWorkshop, ui.boxSoulmate, ui.boxHoney]) {
    light.show(imgSpot, imgSpot.skin);
  }
}

/** Filters out clothes that aren't worn at home, such as umbrellas and trains. */
export const clothesWornAtHome = (clothes: readonly number[]): number[] =>
  clothes.filter((piece) => !ClothingTypeRefMgr.it.typeOf(piece)?.hide);

/** Adds a figure that is as large as its box. */
export const addFigure = (box: Node): FigurePanel => box.addChild(new FigurePanel().size(box.width, box.height));
