import type { Node, XY } from '#engine/Node';
import { LayerMgr } from '#framework/view/LayerMgr';
import { counterOf } from '../counter/TitleResInfoItem';
import type { ItemBox } from '../item/ItemBox';
import { ItemCountChangedFlyItem } from '../tips/ItemCountChangedFlyItem';

const STEP_MS = 90;

/** What the boxes show flies to its counter, where the screen has one. */
export function flyToCounters(boxes: readonly ItemBox[]): void {
  flightOf(boxes)();
}

/** For a claim: the boxes may show something else, or be gone, when its answer starts the flight. */
export function flightOf(boxes: readonly ItemBox[]): () => void {
  const items = boxes.flatMap((box) => (box.vo ? { vo: box.vo, from: middleOf(box) } : []));
  return () => {
    let delay = 0;
    for (const { vo, from } of items) {
      const counter = counterOf(vo.itemRefId);
      if (!counter) continue;
      new ItemCountChangedFlyItem().flyDirectly(vo.itemRefId, vo.count, from, middleOf(counter), undefined, delay);
      delay += STEP_MS;
    }
  };
}

function middleOf(node: Node): XY {
  const point = node.localToGlobal({ x: node.width / 2, y: node.height / 2 });
  return LayerMgr.it.topLayer.globalToLocal(point);
}
