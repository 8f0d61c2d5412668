import type { Node } from '#engine/Node';
import { LeftRightScrollHelper } from '../input/LeftRightScrollHelper';

interface Arrows {
  readonly btnLeft: Node;
  readonly btnRight: Node;
}

interface Ways {
  /** After the last comes the first. */
  readonly isRound?: boolean;
  /** Where swipes count; the whole view, unless something in it scrolls sideways. */
  readonly swipe?: Node;
}

/** Arrows and swipes that lead through a list of things, each shown whole: partners, suits, pets, shops. */
export function neighbours<T>(
  ui: Arrows & Node,
  all: () => readonly T[],
  show: (one: T) => void,
  { isRound = false, swipe = ui }: Ways = {},
) {
  let at = 0;
  const go = (to: number): void => {
    const list = all();
    const place = isRound ? (to + list.length) % list.length : to;
    const one = list[place];
    if (one === undefined) return;
    at = place;
    const goesOn = isRound && list.length > 1;
    ui.btnLeft.visible = goesOn || place > 0;
    ui.btnRight.visible = goesOn || place < list.length - 1;
    show(one);
  };
  ui.btnLeft.on('click', ui, () => go(at - 1));
  ui.btnRight.on('click', ui, () => go(at + 1));
  new LeftRightScrollHelper(
    swipe,
    () => go(at - 1),
    () => go(at + 1),
  );
  return { go: (one: T) => go(Math.max(0, all().indexOf(one))) };
}
