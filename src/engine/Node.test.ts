import { afterEach, describe, expect, it } from 'vitest';
import { clock } from './Clock';
import { Node, nodeCount } from './Node';
import { Script } from './Script';
import { type PointerEvent, stage } from './Stage';

const box = (width: number, height: number, x = 0, y = 0): Node => new Node().size(width, height).pos(x, y);

afterEach(() => stage.destroyChildren());

describe('layout', () => {
  it('updates stretched and centred children when the parent is resized', () => {
    const parent = box(300, 200);
    const stretched = parent.addChild(new Node());
    stretched.left = 10;
    stretched.right = 20;
    stretched.bottom = 5;
    stretched.height = 50;
    const centred = parent.addChild(box(100, 40));
    centred.scaleX = 2;
    centred.centerX = 0;
    expect([stretched.x, stretched.width, stretched.y]).toEqual([10, 270, 145]);
    expect(centred.x).toBe(50);
    parent.size(400, 300);
    expect([stretched.width, stretched.y, centred.x]).toEqual([370, 245, 100]);
    centred.centerX = Number.NaN;
    parent.width = 500;
    expect(centred.x).toBe(100);
  });

  it('updates the layout of a node only once for all changes inside `furnish`', () => {
    const parent = new Node();
    const sizes: number[][] = [];
    parent.on('resize', parent, () => sizes.push([parent.width, parent.height]));
    const child = box(40, 30);
    child.right = 0;
    parent.furnish(() => {
      parent.addChild(child);
      parent.addChild(box(100, 20));
      parent.height = 50;
    });
    expect([sizes, child.x]).toEqual([[[100, 50]], 60]);
  });

  it("keeps the distance to the parent's edge for mirrored nodes and any pivot", () => {
    const parent = box(300, 200);
    const node = parent.addChild(box(100, 40));
    node.scaleX = -1;
    node.left = 10;
    expect(node.x).toBe(110);
    node.anchorX = 0.5;
    expect(node.x).toBe(60);
  });

  it('sizes a node by its content, ignoring stretched children', () => {
    const parent = new Node();
    const line = parent.addChild(box(1, 10));
    line.left = 0;
    line.right = 8;
    parent.addChild(box(100, 40, 20, 30));
    expect([parent.width, parent.height, line.width]).toEqual([120, 70, 112]);
    parent.children[1]!.visible = false;
    expect(parent.height).toBe(10);
  });
});

describe('children', () => {
  it("draws a node's own graphics below its children, even after reordering", () => {
    const parent = new Node();
    const [a, b, c] = [new Node(), new Node(), new Node()];
    parent.addChild(a);
    parent.addChild(b);
    parent.draw.rect(0, 0, 1, 1);
    parent.addChildAt(c, 0);
    parent.setChildIndex(a, 2);
    expect(parent.children).toEqual([c, b, a]);
    expect(parent.view.children).toEqual([parent.draw, c.view, b.view, a.view]);
    new Node().addChild(b);
    expect(parent.view.children).toEqual([parent.draw, c.view, a.view]);
  });

  it('keeps the order of equal children when sorting', () => {
    const parent = new Node();
    for (const [name, y] of [
      ['a', 2],
      ['b', 1],
      ['c', 2],
      ['d', 1],
    ] as const) {
      const child = parent.addChild(box(1, 1, 0, y));
      child.name = name;
    }
    parent.sortChildren((p, q) => p.y - q.y);
    expect(parent.children.map((n) => n.name).join('')).toBe('bdac');
    expect(parent.view.children).toEqual(parent.children.map((n) => n.view));
  });

  it('removes the children, timers and listeners of a destroyed node', () => {
    const before = { nodes: nodeCount(), timers: clock.count };
    const parent = stage.addChild(new Node());
    const child = parent.addChild(new Node());
    child.mask = new Node();
    child.timerLoop(10, () => {});
    child.on('click', null, () => {});
    parent.destroy();
    parent.destroy();
    expect({ nodes: nodeCount(), timers: clock.count }).toEqual(before);
    expect([child.destroyed, child.listenerCount]).toEqual([true, 0]);
  });

  it('ignores changes and new timers on a destroyed node', () => {
    const before = { nodes: nodeCount(), timers: clock.count };
    const parent = stage.addChild(new Node());
    const node = parent.addChild(new Node());
    node.draw.rect(0, 0, 1, 1);
    node.destroy();
    node.pos(1, 2).scale(3).size(4, 5);
    node.anchorX = 0.5;
    node.gray = true;
    node.draw.clear();
    node.timerLoop(10, () => {});
    parent.addChild(node);
    expect([parent.numChildren, parent.width]).toEqual([0, 0]);
    parent.destroy();
    expect({ nodes: nodeCount(), timers: clock.count }).toEqual(before);
  });
});

describe('pointer input', () => {
  const press = (x: number, y: number, toX = x, toY = y): void => {
    stage.pointer('down', x, y);
    if (toX !== x || toY !== y) stage.pointer('move', toX, toY);
    stage.pointer('up', toX, toY);
  };

  it('bubbles a click from the topmost node until propagation is stopped', () => {
    const heard: string[] = [];
    const outer = stage.addChild(box(200, 200));
    const inner = outer.addChild(box(50, 50, 10, 10));
    outer.on('click', null, (e: PointerEvent) => heard.push(`outer from ${e.target === inner ? 'inner' : 'itself'}`));
    inner.on('click', null, () => heard.push('inner'));
    press(30, 30);
    press(100, 100);
    inner.on('click', heard, (e: PointerEvent) => e.stopPropagation());
    press(30, 30);
    expect(heard).toEqual(['inner', 'outer from inner', 'outer from itself', 'inner']);
  });

  it.each([
    [19, 1],
    [25, 0],
  ])('counts a press that moves %i pixels as %i clicks', (distance, clicks) => {
    let count = 0;
    stage.addChild(box(200, 200)).on('click', null, () => count++);
    press(50, 50, 50, 50 + distance);
    expect(count).toBe(clicks);
  });

  it('lets a fully transparent node block taps only while it takes pointer input', () => {
    let clicks = 0;
    stage.addChild(box(100, 100)).on('click', null, () => clicks++);
    const cover = stage.addChild(box(100, 100));
    press(5, 5);
    expect(clicks).toBe(1);
    cover.alpha = 0;
    cover.mouseEnabled = true;
    press(5, 5);
    expect(clicks).toBe(1);
    cover.mouseThrough = true;
    press(5, 5);
    expect(clicks).toBe(2);
    cover.mouseThrough = false;
    cover.disabled = true;
    press(5, 5);
    expect(clicks).toBe(3);
  });

  it('shrinks a pressed node visually without changing its clickable area', () => {
    const node = stage.addChild(box(100, 100, 20, 20));
    node.on('click', null, () => {});
    const seen = (): number => {
      node.view.updateLocalTransform();
      return node.view.localTransform.a;
    };
    const pass = (ms: number): void => {
      for (let t = 0; t < ms; t += 16) clock.step(16);
    };
    stage.pointer('down', 21, 21);
    pass(100);
    expect([seen(), stage.nodeAt(21, 21), node.localToGlobal({ x: 0, y: 0 })]).toEqual([0.9, node, { x: 20, y: 20 }]);
    stage.pointer('up', 21, 21);
    pass(600);
    expect(seen()).toBe(1);
  });

  it('ignores taps while `mouseEnabled` is false, even with a click listener', () => {
    let clicks = 0;
    const node = stage.addChild(box(100, 100));
    node.mouseEnabled = false;
    node.on('click', null, () => clicks++);
    press(5, 5);
    expect(clicks).toBe(0);
  });
});

it('enables scripts only while their node is on the stage', () => {
  const heard: string[] = [];
  class Noise extends Script {
    override onAwake = () => heard.push('awake');
    override onStart = () => heard.push('start');
    override onEnable = () => heard.push('enable');
    override onDisable = () => heard.push('disable');
    override onDestroy = () => heard.push('destroy');
  }
  const node = new Node();
  const script = node.addScript(Noise);
  expect(node.addScript(Noise)).toBe(script);
  stage.addChild(node);
  new Node().addChild(node);
  stage.addChild(node);
  node.destroy();
  expect(heard.join(' ')).toBe('awake start enable disable enable disable destroy');
});
