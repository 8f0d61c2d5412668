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
  /** How far one has to go. */
  readonly distance?: number;
}

/** Arrows and swipes that lead through a list of things, each shown whole: partners, suits, pets, shops. */
export function neighbours<T>(
  ui: Arrows & Node,
  all: () => readonly T[],
  show: (one: T) => void,
  { isRound = false, swipe = ui, distance }: Ways = {},
) {
  let at = 0;
  let shown: T | undefined;
  const go = (to: number): void => {
    const list = all();
    const place = isRound ? (to + list.length) % list.length : to;
    const one = list[place];
    if (one === undefined) return;
    at = place;
    shown = one;
    const goesOn = isRound && list.length > 1;
    ui.btnLeft.visible = goesOn || place > 0;
    ui.btnRight.visible = goesOn || place < list.length - 1;
    show(one);
  };
  /** Others may have come or gone since. */
  const turn = (by: number) => () => {
    const list = all();
    const place = list[at] === shown ? at : list.indexOf(shown as T);
    // The next one stands where one that is gone stood.
    if (place < 0) go(by > 0 ? at : at - 1);
    else go(place + by);
  };
  ui.btnLeft.on('click', ui, turn(-1));
  ui.btnRight.on('click', ui, turn(1));
  new LeftRightScrollHelper(swipe, turn(-1), turn(1), distance);
  return { go: (one: T) => go(Math.max(0, all().indexOf(one))) };
}
