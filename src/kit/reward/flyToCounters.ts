import type { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import type { Node, XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { LayerMgr } from '#framework/view/LayerMgr';
import { findVisibleCounter, type TitleResInfoItem } from '../counter/TitleResInfoItem';
import type { ItemBox } from '../item/ItemBox';
import { ItemCountChangedFlyItem } from '../tips/ItemCountChangedFlyItem';

const STEP_MS = 90;
/** Maximum number of icons that fly for one item. */
const MAX_PIECES = 7;
const SIZE = 54;
const BURST_MS = 260;
const DRAW_MS = 380;

/** Animates received items: icons fly from the item boxes to the visible counters of these items. */
export function flyToCounters(boxes: readonly ItemBox[]): void {
  prepareItemFlight(boxes)();
}

/** Prepares `flyToCounters` before a claim request changes the item boxes. Returns a function that starts it. */
export function prepareItemFlight(boxes: readonly ItemBox[]): () => void {
  const items = boxes.flatMap((box) => (box.vo ? { vo: box.vo, from: topLayerCentre(box) } : []));
  return () => {
    for (const [i, { vo, from }] of items.entries()) flyItem(vo, from, i * STEP_MS);
  };
}

/** Lets the icon of an item fly from a node to the item's counter. */
export const flyItemToCounter = (node: Node, vo: ItemVO): void => flyItem(vo, topLayerCentre(node), 0);

function flyItem(vo: ItemVO, from: XY, delay: number): void {
  const counter = findVisibleCounter(vo.itemRefId);
  if (!counter) return;
  new ItemCountChangedFlyItem().flyAndFadeOut(vo.itemRefId, vo.count, from, delay);
  const pieces = Math.min(MAX_PIECES, vo.count);
  for (let i = 0; i < pieces; i++) fly(vo.getItemIcon(), from, counter, i / pieces, delay + i * 34);
}

/** Animates one icon: first a short way outwards, then to the counter, which bounces. */
function fly(skin: string, { x, y }: XY, counter: TitleResInfoItem, turn: number, delay: number): void {
  const piece = LayerMgr.it.topLayer.addChild(new Image()).size(SIZE, SIZE).pos(x, y).scale(0.2);
  piece.skin = skin;
  piece.mouseEnabled = false;
  piece.anchorX = 0.5;
  piece.anchorY = 0.5;
  const angle = (turn - 0.25) * 2 * Math.PI;
  const out = { x: x + Math.cos(angle) * 92, y: y + Math.sin(angle) * 66, scaleX: 1, scaleY: 1 };
  const arrive = (): void => {
    piece.destroy();
    if (!counter.destroyed) counter.imgItem.sway.from({ scaleX: 1.3, scaleY: 1.3 }, 320, ease.swingOut);
  };
  const draw = (): void => {
    const to = topLayerCentre(counter.destroyed ? piece : counter.imgItem);
    tween(piece, { x: to.x, scaleX: 0.8, scaleY: 0.8 }, DRAW_MS, { ease: ease.quadIn });
    tween(piece, { y: to.y }, DRAW_MS, { ease: ease.backIn, done: arrive });
  };
  tween(piece, out, BURST_MS, { ease: ease.cubicOut, delay, done: draw });
}

/** Centre of a node in coordinates of the top layer, which shows all flying items. */
export function topLayerCentre(node: Node): XY {
  const point = node.centre();
  return LayerMgr.it.topLayer.globalToLocal(point);
}
