import { Texture, TextureSource } from 'pixi.js';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '../Clock';
import { Handler } from '../Handler';
import { hooks } from '../hooks';
import { loader } from '../load/Loader';
import { Node } from '../Node';
import { stage } from '../Stage';
import { Markup } from '../text/markup';
import { Box } from './Box';
import { Button } from './Button';
import { CheckBox } from './CheckBox';
import { ComboBox } from './ComboBox';
import { HBox } from './HBox';
import { HtmlBox } from './HtmlBox';
import { Image } from './Image';
import { Label } from './Label';
import { looks } from './looks';
import { ProgressBar } from './ProgressBar';
import { RadioGroup } from './RadioGroup';
import { Slider } from './Slider';
import { cutCells } from './states';
import { Tab } from './Tab';
import { TextInput } from './TextInput';
import { VBox } from './VBox';

/**
 * Pictures that the mocked loader has loaded, by path. `coming` contains the callbacks of pictures that are still
 * loading.
 */
const pictures = new Map<string, Texture>();
const coming = new Map<string, (texture: Texture | null) => void>();

const picture = (width: number, height: number): Texture =>
  new Texture({ source: new TextureSource({ width, height }) });

function arrive(path: string, width: number, height: number): void {
  const texture = picture(width, height);
  pictures.set(path, texture);
  coming.get(path)!(texture);
}

const tap = (x: number, y: number): void => {
  stage.pointer('down', x, y);
  stage.pointer('up', x, y);
};

beforeEach(() => {
  vi.spyOn(loader, 'texture').mockImplementation((path) => pictures.get(path) ?? null);
  vi.spyOn(loader, 'loadTexture').mockImplementation((path, done) => void coming.set(path, done));
});

afterEach(() => {
  vi.restoreAllMocks();
  stage.destroyChildren();
  pictures.clear();
  coming.clear();
});

describe('a skin', () => {
  it('ignores a picture that loads after its skin was replaced or its node destroyed', () => {
    const image = new Image();
    image.skin = 'a.png';
    image.skin = 'b.png';
    arrive('b.png', 20, 10);
    arrive('a.png', 99, 99);
    expect([image.width, image.height]).toEqual([20, 10]);

    const button = new Button();
    const loaded = vi.fn();
    button.on('loaded', null, loaded);
    button.skin = 'c.png';
    button.destroy();
    arrive('c.png', 10, 10);
    expect(loaded).not.toHaveBeenCalled();
    button.skin = 'late.png';
    expect(coming.has('late.png')).toBe(false);
  });

  it('reports each picture that a control starts or stops using exactly once', () => {
    const taken = vi.spyOn(hooks, 'skinTaken');
    const dropped = vi.spyOn(hooks, 'skinDropped');
    const image = new Image();
    for (const path of ['a.png', 'a.png', 'b.png', '']) image.skin = path;
    expect(taken.mock.calls.map(([path]) => path)).toEqual(['a.png', 'b.png']);
    expect(dropped.mock.calls.map(([path]) => path)).toEqual(['a.png', 'b.png']);
    expect(image.width).toBeGreaterThan(0);
    expect(image.width).toBeLessThan(0.001);
  });

  it('updates the layout around a node when its picture has loaded', () => {
    const box = stage.addChild(new VBox());
    box.space = 10;
    const image = box.addChild(new Image());
    const label = box.addChild(new Label());
    label.text = '街';
    image.skin = 'a.png';
    arrive('a.png', 20, 70);
    expect(label.y).toBe(80);
  });
});

describe('a button', () => {
  const make = (stateNum: number): Button => {
    pictures.set('b.png', picture(100, 60 * stateNum));
    const button = stage.addChild(new Button());
    button.stateNum = stateNum;
    button.skin = 'b.png';
    return button;
  };
  const shownY = (button: Button): number =>
    (button.view.children[0] as unknown as { texture: Texture }).texture.frame.y;

  it('shows the picture of the current button state', () => {
    const button = make(3);
    expect([button.width, button.height, shownY(button)]).toEqual([100, 60, 0]);
    stage.pointer('down', 50, 30);
    expect(shownY(button)).toBe(60);
    stage.pointer('up', 50, 30);
    expect(shownY(button)).toBe(0);
    button.selected = true;
    expect(shownY(button)).toBe(120);
  });

  it("cuts a button's skin into state pictures only once for each number of states", () => {
    const texture = picture(10, 60);
    expect(cutCells(texture, 1, 3)).toBe(cutCells(texture, 1, 3));
    expect(cutCells(texture, 1, 2)).not.toBe(cutCells(texture, 1, 3));
  });

  it('styles the label of a button by its skin and its state', () => {
    looks.register({ 'b.png': { labelStrokeColor: 'red,red,gray', showsDisabled: true, padding: '0,5,10,5' } });
    const button = make(3);
    button.label = '领取';
    const label = button.labelNode;
    expect([label.x, label.width, label.height, label.strokeColor]).toEqual([5, 90, 50, 'red']);
    button.disabled = true;
    expect([label.strokeColor, button.view.filters?.length ?? 0]).toEqual(['gray', 0]);
    looks.register({ 'b.png': {} });
  });

  it('calls the click handler of a button unless the button is disabled', () => {
    const clicked = vi.fn();
    const button = make(1);
    button.clickHandler = clicked;
    tap(10, 10);
    button.clickHandler = Handler.build(null, clicked, [7]);
    tap(10, 10);
    button.disabled = true;
    tap(10, 10);
    expect(clicked.mock.calls.map(([first]) => typeof first)).toEqual(['object', 'number']);
  });
});

it('toggles a check box with each tap', () => {
  pictures.set('check.png', picture(50, 100));
  const box = stage.addChild(new CheckBox());
  box.skin = 'check.png';
  box.label = '记住我';
  expect([box.height, box.width > 100]).toEqual([50, true]);
  const states = [1, 2].map(() => {
    tap(10, 10);
    return box.selected;
  });
  expect(states).toEqual([true, false]);
});

describe('a group of items', () => {
  it('selects at most one tab, by a tap or by code', () => {
    pictures.set('tab.png', picture(100, 240));
    const tab = stage.addChild(new Tab());
    const selected = vi.fn();
    tab.selectHandler = selected;
    tab.skin = 'tab.png';
    tab.labels = '道具,碎片,合成';
    tab.space = 10;
    tab.size(320, 80);
    tap(220, 20);
    tap(220, 20);
    tab.selectedIndex = 0;
    tab.selectedIndex = -1;
    expect(selected.mock.calls).toEqual([[2], [0], [-1]]);
    expect(tab.items.map((item) => [item.x, item.width, item.selected])).toEqual([
      [0, 100, false],
      [110, 100, false],
      [220, 100, false],
    ]);
  });

  it('scrolls a row of more than four tabs', () => {
    pictures.set('tab.png', picture(100, 240));
    const tab = stage.addChild(new Tab());
    tab.skin = 'tab.png';
    tab.labels = 'a,b,c,d,e,f,g';
    tab.size(440, 80);
    expect(tab.items.map((item) => item.x)).toEqual([0, 100, 200, 300, 400, 500, 600]);
    stage.pointer('down', 300, 20);
    for (let x = 290; x >= 100; x -= 10) {
      stage.pointer('move', x, 20);
      clock.step(16);
    }
    stage.pointer('up', 100, 20);
    expect([tab.items[0]!.x < -150, tab.selectedIndex]).toEqual([true, -1]);
    clock.step(2000);
    tap(400, 20);
    expect(tab.selectedIndex).toBeGreaterThan(4);
    tab.selectedIndex = 0;
    clock.step(300);
    expect(tab.items[0]!.x).toBe(0);
  });

  it('selects a radio button that is created after selectedIndex was set', () => {
    const group = new RadioGroup();
    group.selectedIndex = 1;
    group.labels = '男,女';
    expect(group.items.map((item) => item.selected)).toEqual([false, true]);
  });
});

it('wraps a long label if shrinking it to one line would make it hard to read', () => {
  const label = stage.addChild(new Label());
  label.text = '花'.repeat(12);
  label.wordWrap = true;
  label.shrink = true;
  const lines = [30, 22].map((size) => {
    label.fontSize = size;
    label.width = 10 * size;
    return Math.round(label.contentHeight / (1.4 * size));
  });
  expect(lines).toEqual([1, 2]);
});

it('shrinks wrapped text to the height of its label, even if the width is set last', () => {
  const label = stage.addChild(new Label());
  label.text = '花'.repeat(40);
  label.wordWrap = true;
  label.shrink = true;
  label.height = 60;
  label.width = 300;
  expect(label.contentHeight).toBeLessThanOrEqual(60);
});

it('shrinks only labels with the shrink property when a row is too full', () => {
  const row = stage.addChild(new HBox());
  const [name, title] = [new Label(), new Label()];
  name.shrink = true;
  row.width = 300;
  row.space = 10;
  row.addChild(name);
  row.addChild(title);
  title.text = 'title';
  name.text = 'name';
  const { width } = name;
  name.text = 'name'.repeat(6);
  expect(title.x + title.width).toBeLessThanOrEqual(300);
  expect(title.x).toBeGreaterThan(200);
  name.text = 'name';
  expect([name.width, title.x]).toEqual([width, width + 10]);
});

it('keeps the fill of a progress bar at least as wide as its rounded ends', () => {
  pictures.set('track.png', picture(100, 28));
  pictures.set('fill.png', picture(60, 20));
  looks.register({ 'track.png': { barSkin: 'fill.png', padding: '3,3,5,3' }, 'fill.png': { sizeGrid: '0,12,0,12' } });
  const bar = new ProgressBar();
  bar.skin = 'track.png';
  bar.width = 206;
  const widths = [0.5, 0.01, 7, Number.NaN].map((value) => {
    bar.value = value;
    const fill = bar.children[0]!;
    return fill.visible ? [fill.x, fill.y, fill.width, fill.height] : null;
  });
  expect(widths).toEqual([[3, 3, 100, 20], [3, 3, 24, 20], [3, 3, 200, 20], null]);
});

it('moves a slider in steps while it is dragged', () => {
  const slider = stage.addChild(new Slider());
  slider.size(200, 20);
  slider.max = 10;
  slider.tick = 2;
  const seen: number[] = [];
  slider.on('change', null, (value: number) => seen.push(value));
  stage.pointer('down', 100, 10);
  stage.pointer('move', 125, 10);
  stage.pointer('move', 900, 300);
  stage.pointer('up', 900, 300);
  stage.pointer('move', 0, 10);
  expect(seen).toEqual([6, 10]);
  expect(slider.value).toBe(10);
});

describe('a text input', () => {
  it("raises 'change' of a text input only if the filtered text differs", () => {
    const input = new TextInput();
    const changed = vi.fn();
    input.on('change', null, changed);
    input.maxChars = 4;
    input.restrict = '0-9';
    input.text = '12a';
    input.text = '12';
    input.text += 'x3456';
    expect(changed.mock.calls).toEqual([['12'], ['1234']]);
    input.text = '７８';
    expect(input.text).toBe('78');
  });

  it('removes invisible characters, line breaks and outer spaces from typed text', () => {
    const input = new TextInput();
    input.focus = true;
    input.text = ' \u202a梅\u200b街\r\n👩‍👧 ❤️\ufeff ';
    input.focus = false;
    expect(input.text).toBe('梅街👩‍👧 ❤️');
  });

  it('masks the text of an input field only while the text is wider than the field', () => {
    const input = new TextInput().size(300, 60);
    const isCut = ['字', '字'.repeat(40), '字'].map((text) => {
      input.text = text;
      return input.labelNode.mask !== null;
    });
    expect(isCut).toEqual([false, true, false]);
  });

  it('shows a placeholder in an empty password field, and dots for a password', () => {
    const input = new TextInput();
    input.prompt = '请输入密码';
    input.promptColor = '#999999';
    expect([input.labelNode.text, input.labelNode.color]).toEqual(['请输入密码', '#999999']);
    input.type = 'password';
    input.text = 'abc';
    expect([input.labelNode.text, input.labelNode.color]).toEqual(['•••', input.color]);
  });
});

it('opens the list of a combo box and selects the tapped text', () => {
  const combo = stage.addChild(new ComboBox());
  combo.size(200, 50);
  combo.labels = ['十里梅街', '桃花坞', '听雨轩'];
  tap(10, 10);
  clock.step(16);
  clock.step(16);
  clock.step(16);
  expect(combo.isOpen).toBe(true);
  tap(50, 50 + 12 + 56 + 20);
  expect([combo.selectedIndex, combo.label, combo.isOpen]).toEqual([1, '桃花坞', false]);
  tap(10, 10);
  tap(700, 1000);
  expect(combo.isOpen).toBe(false);
});

describe('a rich text', () => {
  const make = (html: string): HtmlBox => {
    const box = stage.addChild(new HtmlBox());
    box.fontSize = 20;
    box.html = Markup.ours(html);
    return box;
  };

  it('sizes rich text to its content and ignores a width set from outside', () => {
    const box = new HtmlBox();
    box.fontSize = 20;
    box.html = Markup.ours('梅街'.repeat(10));
    const { width } = box;
    expect(box.height).toBe(28);
    box.width = 100;
    expect(box.width).toBe(width);
    box.boxWidth = width / 2 + 1;
    expect([box.width, box.height]).toEqual([width / 2 + 1, 56]);
    const row = new Box();
    row.width = width;
    row.addChild(box);
    [box.left, box.right] = [0, 0];
    expect([box.width, box.height]).toEqual([width, 28]);
  });

  it('resizes rich text when a picture without a size in the markup has loaded', () => {
    const fixed = make("<img src='a.png' width='40' height='40'/>");
    const free = make("<img src='b.png'/>");
    const half = make("<img src='b.png' width='32' height='auto'/>");
    const seen = vi.fn();
    free.on('resize', null, seen);
    expect([fixed.width, free.width]).toEqual([40, 0]);
    arrive('a.png', 64, 64);
    pictures.set('b.png', picture(64, 48));
    for (const box of [free, half]) (box.children[0] as Image).picture(pictures.get('b.png')!);
    expect([fixed, free, half].map((box) => [box.width, box.children[0]!.height])).toEqual([
      [40, 40],
      [64, 48],
      [32, 24],
    ]);
    expect(seen).toHaveBeenCalled();
  });

  it("raises 'link' with the address of a tapped link in rich text", () => {
    const box = make("看看<a href='shop'>商店</a>吧");
    const linked = vi.fn();
    box.on('link', null, linked);
    const letter = box.width / 5;
    for (const at of [0.5, 2.5, 4.5]) tap(letter * at, 14);
    expect(linked.mock.calls).toEqual([['shop']]);
  });

  it("passes a tap on a link to the parent node if 'link' has no listener", () => {
    const row = stage.addChild(new Box());
    const opened = vi.fn();
    row.on('click', null, opened);
    const box = row.addChild(make("<a href='shop'>商店</a>"));
    tap(box.width / 2, 14);
    box.on('link', null, () => {});
    tap(box.width / 2, 14);
    expect(opened).toHaveBeenCalledOnce();
  });

  it.each([
    ['width in percent of the text width', "style='width: 50%;'", [100, 50]],
    ['large width in the markup limited to the text width', "width='400'", [200, 100]],
    ['large image file limited to the text width', '', [200, 100]],
  ])('sizes a picture in rich text: %s', (_, attributes, size) => {
    pictures.set('c.png', picture(300, 150));
    const box = make(`<img src='c.png' ${attributes}/>`);
    box.boxWidth = 200;
    const { width, height } = box.children[0]!;
    expect([width, height]).toEqual(size);
  });

  it('calls only registered handlers when a picture in rich text is tapped', () => {
    pictures.set('a.png', picture(30, 30));
    const called = vi.fn();
    HtmlBox.registerHandler('buy', called);
    make("<img src='a.png' onClick='alert(1)'/><img src='a.png' onClick='buy'/>");
    tap(10, 10);
    expect(called).not.toHaveBeenCalled();
    tap(40, 10);
    expect(called).toHaveBeenCalledOnce();
  });

  it('plays the cells of an animated picture row by row', () => {
    pictures.set('face.png', picture(120, 60));
    const box = make("<clip w='30' h='30' clipX='4' clipY='2' interval='100' s='0.5' src='face.png'/>");
    expect(box.width).toBe(15);
    const face = box.children[0] as unknown as { part: Texture };
    expect(face.part).toBe(null);
    const seen = Array.from({ length: 9 }, () => {
      clock.step(100);
      return [face.part.frame.x, face.part.frame.y];
    });
    expect([seen[0], seen[3], seen[4], seen[8]]).toEqual([
      [0, 0],
      [90, 0],
      [0, 30],
      [0, 0],
    ]);
  });
});

it('turns labels and pictures grey without a filter, but drawn shapes with one', () => {
  const box = stage.addChild(new Box());
  box.addChild(new Label()).text = '已领取';
  const icon = box.addChild(new Image());
  box.gray = true;
  expect(box.view.filters ?? []).toHaveLength(0);
  icon.addChild(new Node()).draw.circle(0, 0, 5);
  expect(box.view.filters).toHaveLength(1);
  box.gray = false;
  expect(box.view.filters ?? []).toHaveLength(0);
});
