import { afterEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { nodeClasses } from '#engine/scene/classes';
import { Image } from '#engine/ui/Image';
import { Label } from '#engine/ui/Label';
import { VBox } from '#engine/ui/VBox';
import { gameHooks } from '#framework/hooks';
import { SysLog } from '#framework/log/loggers';
import { AutoSizeList } from './AutoSizeList';
import type { CircularItem } from './CircularComponent';
import { CircularComponentBuilder } from './CircularComponentBuilder';
import { EmptyTip } from './EmptyTip';
import { SelectList } from './SelectList';

class Row extends Node {
  isOn = false;
  constructor() {
    super();
    this.size(100, 40);
  }
  setSelected(on: boolean): void {
    this.isOn = on;
  }
}

const frame = (count = 3): void => {
  for (let i = 0; i < count; i++) clock.step(16);
};
const tap = (x: number, y: number): void => {
  stage.pointer('down', x, y);
  stage.pointer('up', x, y);
};

afterEach(() => stage.destroyChildren());

describe('list with cells of different sizes', () => {
  const make = (sizes: number[]): AutoSizeList<number, Row> => {
    const list = stage.addChild(new AutoSizeList<number, Row>());
    list.itemRender = Row;
    list.spaceY = 10;
    list.size(200, 300);
    list.enableAutoCellSize((size) => size);
    list.array = sizes;
    frame();
    return list;
  };

  it('places cells of different sizes one after the other', () => {
    const list = make([100, 50, 200]);
    expect(list.cells.map(({ y, height }) => [y, height])).toEqual([
      [0, 100],
      [110, 50],
      [170, 200],
    ]);
    expect([list.scrollBar.min, list.scrollBar.max]).toEqual([0, 70]);
    expect([-1, 1, 9].map((index) => list.getScrollValAt(index))).toEqual([0, 110, 170]);
  });

  it('creates cells only for the visible elements', () => {
    const list = make(Array.from({ length: 500 }, (_, i) => 40 + (i % 7) * 30));
    list.scrollTo(300);
    frame();
    expect(list.startIndex).toBe(300);
    expect(list.cells.length).toBeLessThan(7);
    expect(list.cells[0]!.y).toBe(list.getScrollValAt(300));
  });

  it('throws if the list has no size', () => {
    expect(() => new AutoSizeList().enableAutoCellSize(() => 1)).toThrow('The list width and height is necessary');
  });
});

describe('list with selection', () => {
  const make = (set: (list: SelectList<number, Row>) => void, count = 5): SelectList<number, Row> => {
    const list = stage.addChild(new SelectList<number, Row>());
    list.itemRender = Row;
    list.size(100, 400);
    set(list);
    list.array = Array.from({ length: count }, (_, i) => i);
    frame();
    return list;
  };

  it('ignores taps on elements that the selection filter excludes', () => {
    const select = vi.fn();
    const mouse = vi.fn();
    const list = make((l) => {
      l.singleSelectEnable = true;
      l.selectHandler = select;
      l.addSelectFilterFn((index) => index === 2);
      l.addMouseFn((_: unknown, index: number, before: boolean) => mouse(index, before), true);
    });
    for (const y of [50, 50, 90]) tap(10, y);
    expect(select.mock.calls).toEqual([[1]]);
    expect(mouse.mock.calls).toEqual([
      [1, false],
      [1, true],
      [2, false],
    ]);
    expect(list.cells.map((cell) => cell.isOn)).toEqual([false, true, false, false, false]);
  });

  it('clears a multiple selection if selected elements no longer exist', () => {
    const list = make((l) => {
      l.multiSelectEnable = true;
    });
    for (const y of [10, 90, 170, 90]) tap(10, y);
    expect(list.multiSelectedIndex).toEqual([0, 4]);
    list.array = [1, 2, 3, 4, 5];
    expect(list.multiSelectedIndex).toEqual([0, 4]);
    list.array = [1, 2, 3];
    expect(list.multiSelectedIndex).toEqual([]);
  });

  it('spreads a few cells evenly over the width of the list', () => {
    const list = make((l) => {
      l.singleSelectEnable = true;
      l.width = 600;
      l.repeatX = 4;
      l.addRenderFn(() => {}, true);
    }, 2);
    expect(list.cells.map((cell) => Math.round(cell.x))).toEqual([133, 367]);
  });

  it('logs an error if single and multiple selection are combined', () => {
    const error = vi.spyOn(SysLog, 'error').mockImplementation(() => {});
    const list = make((l) => {
      l.singleSelectEnable = true;
    });
    list.multiSelectEnable = true;
    expect(error).toHaveBeenCalledExactlyOnceWith('靠！单选双选不能一起设！');
    error.mockRestore();
  });
});

describe('circular list', () => {
  class Gift extends Node implements CircularItem {
    readonly radius = 84;
    radian = 0;
    selected = false;
    copy(): Gift {
      return new Gift();
    }
  }
  const make = (count: number) => {
    const owner = stage.addChild(new Node());
    owner.size(750, 1334);
    const wheel = CircularComponentBuilder.build(owner, 494, new Gift());
    const gifts: Gift[] = [];
    wheel.renderHander = (gift: Gift) => gifts.push(gift);
    wheel.array = Array.from({ length: count }, (_, i) => i);
    const shown = (): number[] => gifts.flatMap((gift, i) => (gift.parent ? [i] : []));
    return { wheel, gifts, shown };
  };

  it('centres a few items at the bottom of the wheel', () => {
    expect(make(3).gifts.map((gift) => Math.round(gift.x))).toEqual([-165, 0, 165]);
  });

  it('turns the wheel by one item when the last visible item is selected', () => {
    const { wheel, gifts, shown } = make(7);
    expect(shown()).toEqual([0, 1, 2, 3, 4]);
    wheel.selectedIndex = 4;
    frame(40);
    expect(shown()).toEqual([1, 2, 3, 4, 5]);
    expect(gifts.map((gift) => gift.selected).indexOf(true)).toBe(4);
    wheel.selectedIndex = 1;
    frame(40);
    expect(shown()).toEqual([0, 1, 2, 3, 4]);
  });

  it('throws if an item is larger than the wheel', () => {
    expect(() => CircularComponentBuilder.build(stage, 50, new Gift())).toThrow('参数错误: 圆盘半径50圆盘item半径84');
  });
});

it('shows the message of an empty list only after running requests have ended', () => {
  nodeClasses.add({ VBox, Image, Label });
  const isBusy = vi.spyOn(gameHooks, 'isBusy').mockReturnValue(true);
  const tip = stage.addChild(new EmptyTip());
  const looks = (): number => {
    frame();
    return tip.alpha;
  };
  const seen = [looks()];
  isBusy.mockReturnValue(false);
  seen.push(looks());
  // Requests don't hide a message that is already visible. They only delay a message that appears later.
  isBusy.mockReturnValue(true);
  seen.push(looks());
  tip.visible = false;
  tip.visible = true;
  seen.push(looks());
  isBusy.mockRestore();
  expect(seen).toEqual([0, 1, 1, 0]);
});
