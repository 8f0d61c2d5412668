import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';

const LIGHT = 'effect/spineBack/scroll.sk';

/** Shows or removes a rotating light behind a reward that can be claimed. */
export function toggleShine(box: Node, isOn: boolean): void {
  const light = box.children.find((child): child is Skeleton => child instanceof Skeleton);
  if (!isOn) light?.destroy();
  else if (!light) box.addChild(new Skeleton()).load(LIGHT, null, false).play('xunhuan', true);
}
