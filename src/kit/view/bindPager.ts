import type { Node } from '#engine/Node';
import { LeftRightScrollHelper } from '../input/LeftRightScrollHelper';

interface Arrows {
  readonly btnLeft: Node;
  readonly btnRight: Node;
}

interface PagerOptions {
  /** Whether paging continues from the last item to the first, and the other way round. */
  readonly isRound?: boolean;
  /** Node that detects swipes. Default: the whole view. Set it if something in the view scrolls sideways. */
  readonly swipe?: Node;
  /** Minimum length of a swipe, in pixels. */
  readonly distance?: number;
}

/** Binds arrow buttons and swipes that page through a list of items, such as partners, pets or shops. */
export function bindPager<T>(
  ui: Arrows & Node,
  all: () => readonly T[],
  show: (one: T) => void,
  { isRound = false, swipe = ui, distance }: PagerOptions = {},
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
  /** Returns a tap handler that shows the next item (`by` = 1) or the previous item (`by` = -1). */
  const turn = (by: number) => () => {
    const list = all();
    const place = list[at] === shown ? at : list.indexOf(shown as T);
    // If the displayed item was removed from the list, the next item is now at index `at`.
    if (place < 0) go(by > 0 ? at : at - 1);
    else go(place + by);
  };
  ui.btnLeft.on('click', ui, turn(-1));
  ui.btnRight.on('click', ui, turn(1));
  new LeftRightScrollHelper(swipe, turn(-1), turn(1), distance);
  return { go: (one: T) => go(Math.max(0, all().indexOf(one))) };
}
