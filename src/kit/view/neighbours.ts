import type { Node } from '#engine/Node';
import { LeftRightScrollHelper } from '../input/LeftRightScrollHelper';

interface Arrows {
  readonly btnLeft: Node;
  readonly btnRight: Node;
}

/** Arrows and swipes that lead through a list of things, each shown whole: partners, suits, pets, shops. */
export function neighbours<T>(ui: Arrows & Node, all: () => readonly T[], show: (one: T) => void) {
  let at = 0;
  const go = (to: number): void => {
    const list = all();
    const one = list[to];
    if (one === undefined) return;
    at = to;
    ui.btnLeft.visible = to > 0;
    ui.btnRight.visible = to < list.length - 1;
    show(one);
  };
  ui.btnLeft.on('click', ui, () => go(at - 1));
  ui.btnRight.on('click', ui, () => go(at + 1));
  new LeftRightScrollHelper(
    ui,
    () => go(at - 1),
    () => go(at + 1),
  );
  return { go: (one: T) => go(Math.max(0, all().indexOf(one))) };
}
