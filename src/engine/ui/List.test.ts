import { afterEach, describe, expect, it, vi } from 'vitest';
import { clock } from '../Clock';
import { Node } from '../Node';
import { stage } from '../Stage';
import { List } from './List';
import { Panel } from './Panel';
import { VBox } from './VBox';

let made = 0;

class Row extends Node {
  dataSource: unknown;
  selected = false;
  constructor() {
    super();
    made++;
    this.size(300, 90);
  }
}

const numbers = (count: number): number[] => Array.from({ length: count }, (_, i) => i);
const frame = (count = 1): void => {
  for (let i = 0; i < count; i++) clock.step(16);
};

/** Creates a list that shows 5 rows of 100 pixels each. */
function makeList(count = 1000): List<number, Row> {
  const list = stage.addChild(new List<number, Row>());
  list.size(300, 500);
  list.itemRender = Row;
  list.spaceY = 10;
  list.array = numbers(count);
  frame(3);
  return list;
}

/** Drags from (150, 250) by this distance, in steps of one frame each. `release` ends the drag. */
function drag(dx: number, dy: number, steps = 10): void {
  stage.pointer('down', 150, 250);
  for (let i = 1; i <= steps; i++) {
    stage.pointer('move', 150 + (dx * i) / steps, 250 + (dy * i) / steps);
    frame();
  }
}
function release(dx: number, dy: number): void {
  stage.pointer('up', 150 + dx, 250 + dy);
}

afterEach(() => {
  stage.destroyChildren();
  made = 0;
});

const shown = (list: List<number, Row>): unknown[] => list.cells.map((cell) => cell.dataSource);

describe('list cells', () => {
  it('stretches list cells that are anchored left and right to the column width', () => {
    const list = makeList(6);
    const widths = (): number[] => [...new Set(list.cells.map((cell) => cell.width))];
    list.itemRender = () => Object.assign(new Row(), { left: 0, right: 0 });
    list.array = numbers(6);
    frame(3);
    list.width = 500;
    expect(widths()).toEqual([500]);
    list.repeatX = 2;
    list.spaceX = 20;
    frame(3);
    expect([widths(), list.cells[1]!.x]).toEqual([[240], 260]);
  });

  it('adjusts the height of a list to its rows, up to maxHeight', () => {
    const list = makeList(2);
    list.height = Number.NaN;
    list.maxHeight = 300;
    const heights = [2, 3, 40].map((count) => {
      list.array = numbers(count);
      return [list.height, list.scrollBar.max];
    });
    expect(heights).toEqual([
      [190, 0],
      [290, 0],
      [300, 3690],
    ]);
  });

  it('reuses the cells of a list while it scrolls', () => {
    const list = makeList();
    for (let y = 0; y <= 99490; y += 333) {
      list.scrollBar.value = y;
      const first = Math.floor(y / 100);
      expect(shown(list)[0]).toBe(first);
      expect(list.cells[0]!.y).toBe(first * 100);
    }
    expect(made).toBe(6);
  });

  it('creates no list cells while the parent of the list destroys its children', () => {
    const column = stage.addChild(new VBox()).size(300, 1000);
    column.addChild(new Node()).size(300, 500);
    const list = column.addChild(makeList());
    list.grow = 1;
    column.refresh();
    list.scrollBar.value = list.scrollBar.max;
    const before = made;
    column.destroy();
    expect(made).toBe(before);
  });

  it('blocks scrolling while list cells are filled over several frames', () => {
    const list = makeList();
    const filled: number[] = [];
    list.renderHandler = (_: Row, index: number) => filled.push(index);
    list.refresh();
    expect(list.scrollBar.held).toBe(true);
    const counts = [1, 2, 3].map(() => {
      frame();
      return filled.length;
    });
    expect(counts.at(-1)).toBe(5);
    expect(counts[0]).toBeLessThan(5);
    expect(list.scrollBar.held).toBe(false);
  });

  it('fills the cells of a list after its scroll direction has changed', () => {
    const list = makeList(3);
    list.repeatY = 1;
    list.scroll = 'horizontal';
    frame(3);
    list.scroll = 'vertical';
    frame(3);
    expect(shown(list)).toEqual([0, 1, 2]);
  });

  it('gives a list with one row and no fixed width the total width of its cells', () => {
    const list = stage.addChild(new List<number, Row>());
    list.itemRender = Row;
    list.repeatY = 1;
    list.spaceX = 20;
    list.array = numbers(3);
    frame(3);
    expect([list.width, list.height]).toEqual([940, 90]);
    expect(list.cells.map(({ x }) => x)).toEqual([0, 320, 640]);
  });

  it('arranges list cells in as many columns as fit', () => {
    const list = makeList(7);
    list.spaceX = 20;
    frame(3);
    list.size(650, 500);
    frame(3);
    expect(list.cells.map(({ x, y }) => [x, y])).toEqual([
      [0, 0],
      [320, 0],
      [0, 100],
      [320, 100],
      [0, 200],
      [320, 200],
      [0, 300],
    ]);
  });
});

describe('new list data', () => {
  it('keeps the scroll position and selection of a list when its array changes', () => {
    const list = makeList(100);
    list.scrollTo(40);
    list.selectedIndex = 42;
    list.array = numbers(90);
    frame(3);
    expect(list.scrollBar.value).toBe(4000);
    expect(list.getCell(42)!.selected).toBe(true);
    list.array = numbers(8);
    frame(3);
    expect(list.scrollBar.value).toBe(290);
    expect(list.selectedIndex).toBe(7);
    list.array = null;
    frame(3);
    expect([list.selectedIndex, list.cells.length, list.scrollBar.value]).toEqual([-1, 0, 0]);
  });
});

it('discards the old array of a list when the class of its cells changes', () => {
  const list = makeList(100);
  list.scrollTo(90);
  const taken: unknown[] = [];
  class Tile extends Row {
    constructor() {
      super();
      this.size(60, 60);
    }
  }
  list.itemRender = Tile;
  list.repeatX = 5;
  list.renderHandler = (cell: Row) => taken.push(cell.dataSource);
  list.array = [7];
  frame(3);
  expect(taken).toEqual([7]);
});

describe('touch input', () => {
  it('treats a touch that moves 19 pixels as a tap, and 25 pixels as scrolling', () => {
    const list = makeList();
    const clicked = vi.fn();
    list.selectEnable = true;
    list.selectHandler = clicked;
    drag(0, -19);
    release(0, -19);
    expect(clicked).toHaveBeenCalledExactlyOnceWith(2);
    list.scrollTo(0);
    drag(0, -25);
    release(0, -25);
    expect(clicked).toHaveBeenCalledOnce();
    expect(list.scrollBar.value).toBeCloseTo(25, -1);
  });

  it('scrolls a scaled list exactly as far as the finger moves', () => {
    const game = stage.addChild(new Node()).scale(0.8);
    const list = game.addChild(makeList());
    drag(0, -100);
    expect(list.scrollBar.value).toBeCloseTo(125);
  });

  it('lets a list glide to a stop after a swipe', () => {
    const list = makeList();
    const ended = vi.fn();
    list.scrollBar.on('end', null, ended);
    drag(0, -200);
    release(0, -200);
    frame(10);
    expect(list.scrollBar.value).toBeGreaterThan(300);
    expect(ended).not.toHaveBeenCalled();
    frame(200);
    const rest = list.scrollBar.value;
    expect(ended).toHaveBeenCalledOnce();
    frame(10);
    expect(list.scrollBar.value).toBe(rest);
  });

  it('springs back after a list was dragged beyond its first or last row', () => {
    const list = makeList(20);
    const reached = vi.fn();
    list.on('reachend', null, reached);
    drag(0, 200);
    expect(list.scrollBar.value).toBeLessThan(-60);
    expect(list.scrollBar.value).toBeGreaterThan(-150);
    release(0, 200);
    frame(5);
    // Tap during the spring-back animation: the list must still return to its first row.
    drag(0, 0);
    release(0, 0);
    frame(60);
    expect(list.scrollBar.value).toBe(0);

    list.scrollTo(19);
    expect(reached).not.toHaveBeenCalled();
    drag(0, -60);
    release(0, -60);
    frame(60);
    expect(reached).toHaveBeenCalledOnce();
    expect(list.scrollBar.value).toBe(1490);
  });

  it('scrolls only the innermost area that matches the direction of a drag', () => {
    const panel = stage.addChild(new Panel());
    panel.size(300, 600);
    const list = panel.addChild(makeList(100));
    list.scroll = 'horizontal';
    list.repeatY = 5;
    panel.addChild(new Node()).size(300, 2000);
    frame(3);
    drag(-100, -20);
    release(-100, -20);
    expect([list.scrollBar.value > 80, panel.vScrollBar.value]).toEqual([true, 0]);
    list.scrollBar.stopScroll();
    const at = list.scrollBar.value;
    drag(-20, -100);
    release(-20, -100);
    expect([list.scrollBar.value, panel.vScrollBar.value > 80]).toEqual([at, true]);
  });

  it('springs back a dragged area even if the next drag scrolls the list inside it', () => {
    const panel = stage.addChild(new Panel());
    panel.size(300, 600);
    const list = panel.addChild(makeList(100));
    list.scroll = 'horizontal';
    list.repeatY = 5;
    panel.addChild(new Node()).size(300, 2000);
    frame(3);
    drag(0, 200);
    release(0, 200);
    drag(-100, 0);
    expect(panel.vScrollBar.value).toBeLessThan(0);
    frame(30);
    expect([list.scrollBar.value, panel.vScrollBar.value]).toEqual([100, 0]);
    release(-100, 0);
  });

  it('keeps a panel clickable if the end of a drag was not reported', () => {
    const panel = stage.addChild(new Panel());
    panel.size(300, 500);
    panel.scroll = 'both';
    panel.addChild(new Node()).size(600, 1000);
    frame();
    drag(-100, 0);
    drag(0, -100);
    release(0, -100);
    expect(panel.content.mouseEnabled).not.toBe(false);
  });
});

it('calls selectHandler once each time code changes the selected index of a list', () => {
  const list = makeList();
  const selected = vi.fn();
  list.selectHandler = selected;
  list.selectedIndex = 3;
  list.selectedIndex = 3;
  list.selectedIndex = -1;
  expect(selected.mock.calls).toEqual([[3], [-1]]);
  expect(list.cells.some((cell) => cell.selected)).toBe(false);
});

it('scrolls a list smoothly to an element, then calls the callback', () => {
  const list = makeList();
  const done = vi.fn();
  list.tweenTo(30, 200, done);
  frame(5);
  expect(list.scrollBar.value).toBeGreaterThan(500);
  frame(10);
  expect([list.scrollBar.value, list.startIndex, done.mock.calls.length]).toEqual([3000, 30, 1]);
});

it('scrolls the outer area with the mouse wheel once the inner list is at its end', () => {
  const panel = stage.addChild(new Panel());
  panel.size(300, 600);
  const list = panel.addChild(makeList(6));
  panel.addChild(new Node()).size(300, 2000);
  frame(3);
  const turn = (deltaX: number, deltaY: number): number[] => {
    stage.wheel(150, 250, deltaX, deltaY);
    frame();
    return [list.scrollBar.value, panel.vScrollBar.value];
  };
  expect(turn(0, 60)).toEqual([60, 0]);
  expect(turn(0, 60)).toEqual([90, 0]);
  expect(turn(0, 60)).toEqual([90, 60]);
  list.scroll = 'horizontal';
  panel.scroll = 'none';
  list.repeatY = 1;
  frame(3);
  expect(turn(0, 60)).toEqual([60, 60]);
});

it('scrolls a panel with zoomed content in both directions', () => {
  const panel = stage.addChild(new Panel());
  panel.size(300, 500);
  panel.scroll = 'both';
  const map = panel.addChild(new Node()).size(400, 500);
  frame();
  expect([panel.hScrollBar.max, panel.vScrollBar.max]).toEqual([100, 0]);
  map.scale(2);
  panel.scrollTo(500, 200);
  expect([panel.content.x, panel.content.y]).toEqual([-500, -200]);
  map.scale(1);
  panel.refresh();
  expect([panel.hScrollBar.value, panel.vScrollBar.value]).toEqual([100, 0]);
});
