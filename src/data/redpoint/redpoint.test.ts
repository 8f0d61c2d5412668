import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { EventCenter } from '#framework/facade/EventCenter';
import { gameHooks } from '#framework/hooks';
import { type CmdRedPointInfo, CmdRedPointType } from '#protocol/net';
import { RefLoader } from '../ref/RefLoader';
import { badges } from './badges';
import { RPBaseCtrl } from './RPBaseCtrl';
import { ERPIconType, RPFactory, RPIcon } from './RPIcon';
import { RPMgr } from './RPMgr';
import { RPNumIcon } from './RPNumIcon';
import { RPPathMgr } from './RPPathMgr';
import { eRpSkinType, RPTree } from './RPTree';
import { ServerBadge } from './ServerBadge';

const { newType, upType, defalut, none } = eRpSkinType;

describe('badge tree', () => {
  it.each<[string, (tree: RPTree) => void, lit: string[]]>([
    ['showing a badge also shows its parents', (t) => t.show('a.b.c'), ['a.', 'a.b.', 'a.b.c.']],
    [
      'a parent stays visible while one of its children is',
      (t) => [t.show('a.b'), t.show('a.c'), t.hide('a.b')],
      ['a.', 'a.c.'],
    ],
    [
      'hiding the last child also hides the parent',
      (t) => [t.show('a.b'), t.show('a.c'), t.hide('a.b'), t.hide('a.c')],
      [],
    ],
    ['a parent with a visible child stays visible', (t) => [t.show('a.b'), t.hide('a')], ['a.', 'a.b.']],
    [
      'hiding the last child also hides a parent that was shown directly',
      (t) => [t.show('a'), t.show('a.b'), t.hide('a.b')],
      [],
    ],
    [
      'hiding everything below a path also hides the badge of the path',
      (t) => [t.show('a.b.c'), t.show('a.b.d'), t.show('a.e'), t.hideBelow('a.b')],
      ['a.', 'a.e.'],
    ],
  ])('updates the badge tree: %s', (_, steps, lit) => {
    const tree = new RPTree(() => {});
    steps(tree);
    expect(tree.lit.map((node) => node.pathId)).toEqual(lit);
  });

  it('rejects invalid badge paths in debug mode', () => {
    const places = ['a.b', 'a.undefined', 'a..b', 'null.b', 'a.NaN'];
    const isRefused = (path: string): boolean => {
      try {
        RPMgr.isShow(path);
        return false;
      } catch {
        return true;
      }
    };
    expect(places.map(isRefused)).toEqual([false, false, false, false, false]);
    RPMgr.clear();
    LaunchConfig.url.debug = '1';
    expect(places.map(isRefused)).toEqual([false, true, true, true, true]);
    delete LaunchConfig.url.debug;
  });

  it('shows a dot on a parent badge unless all visible children show "new" or "up"', () => {
    const tree = new RPTree(() => {});
    const skin = () => tree.node('a').shownSkin;
    tree.show('a.b.c', upType);
    expect(skin()).toBe(upType);
    tree.show('a.d', newType);
    expect(skin()).toBe(newType);
    tree.show('a.e', defalut);
    expect(skin()).toBe(defalut);
    tree.show('a.f');
    expect(skin()).toBe(none);
    for (const path of ['a.d', 'a.e', 'a.f']) tree.hide(path);
    expect(skin()).toBe(upType);
  });
});

describe('badge on a control', () => {
  const icons = (control: Node) => control.children.filter((child) => child instanceof RPIcon);
  beforeEach(() => void vi.spyOn(loader, 'loadTexture').mockImplementation(() => {}));
  afterEach(() => {
    vi.restoreAllMocks();
    RPMgr.clear();
  });

  it('shows a badge on all controls that are bound to its path', () => {
    const [button, tab, third] = [new Node(), new Node(), new Node()];
    RPMgr.setNode(button, 'bag');
    RPMgr.setNode(button, 'bag');
    RPMgr.setNode(tab, 'bag');
    expect(() => RPMgr.setNode(third, 'bag')).toThrow('Need more node!');
    expect([icons(button).length, RPMgr.isShowByNode(button)]).toEqual([1, false]);
    RPMgr.show('bag.compose');
    expect([button, tab].map(RPMgr.isShowByNode)).toEqual([true, true]);
    tab.destroy();
    RPMgr.setNode(third, 'bag');
    RPMgr.removeNode('bag', true, button);
    RPMgr.hide('bag.compose');
    expect([icons(button).length, RPMgr.isShowByNode(third)]).toEqual([0, false]);
  });

  it('shows a badge on another cell after the list has scrolled', () => {
    const cells = [new Node(), new Node(), new Node()];
    for (const cell of [...cells, ...cells]) {
      cell.visible = true;
      RPMgr.setNode(cell, 'bag');
      RPMgr.show('bag');
      expect(RPMgr.isShowByNode(cell)).toBe(true);
      cell.visible = false;
      RPMgr.hide('bag');
    }
  });

  it('keeps the picture of a badge when its controls are bound again', () => {
    const picture = vi.spyOn(RPIcon.prototype, 'skinType', 'set');
    const [tab, button] = [new Node(), new Node()];
    RPMgr.setNode(tab, 'bag');
    RPMgr.show('bag.compose', { skinType: newType });
    RPMgr.setNode(button, 'bag.compose');
    RPMgr.show('bag.gifts');
    RPMgr.hide('bag.gifts');
    picture.mockClear();
    RPMgr.setNode(tab, 'bag');
    RPMgr.setNode(button, 'bag.compose');
    expect(new Set(picture.mock.calls.flat())).toEqual(new Set([newType]));
  });

  it('uses the picture given to `setNode` if `show` is called without a picture', () => {
    const picture = vi.spyOn(RPIcon.prototype, 'skinType', 'set');
    RPMgr.setNode(new Node(), 'temple.level', undefined, { skinType: upType });
    RPMgr.show('temple.level');
    expect(picture).toHaveBeenLastCalledWith(upType);
  });

  it('moves a "new" icon aside if its control also shows a dot', () => {
    const button = new Node().size(100, 60);
    const news = (on: boolean) => RPMgr.setIcon(on, button, ERPIconType.NewIcon);
    const shown = () => icons(button).filter(({ visible }) => visible);
    RPMgr.setNode(button, 'bag');
    RPMgr.show('bag');
    news(true);
    const [dot, word] = shown();
    expect(word!.right).toBeGreaterThan(dot!.right!);
    news(false);
    expect(shown()).toEqual([dot]);
    news(true);
    RPMgr.hide('bag');
    expect(shown()).toEqual([word]);
    word!.destroy();
    RPMgr.show('bag');
    expect(shown()).toEqual([dot]);
  });

  it("shows the sum of the child badges' numbers on the parent badge", () => {
    const [tab, cell] = [new Node(), new Node()];
    const told = (control: Node) =>
      icons(control)
        .filter(({ visible }) => visible)
        .map((icon) => (icon.children[0] as Label).text);
    vi.spyOn(RPFactory, 'NumIcon', 'get').mockReturnValue(RPNumIcon);
    RPMgr.setNode(tab, 'chat', ERPIconType.Number);
    RPMgr.numVO.set('chat.guild', 40);
    RPMgr.numVO.set('chat.friend', 2);
    expect([told(tab), RPMgr.numVO.get('chat')]).toEqual([['42'], 42]);
    RPMgr.numVO.set('chat.guild', 0);
    expect(told(tab)).toEqual(['2']);
    RPMgr.numVO.set('chat.friend', 0);
    expect(told(tab)).toEqual([]);
    const seen = [5, 99, 100, 0].map((num) => {
      RPMgr.setIcon(num > 0, cell, ERPIconType.Number, { num });
      return told(cell);
    });
    expect(seen).toEqual([['5'], ['99'], ['...'], []]);
  });

  it('shows only the badge of the path that a control was bound to last', () => {
    const button = new Node();
    RPMgr.setNode(button, 'old');
    RPMgr.setNode(button, 'new');
    RPMgr.show('old');
    expect(RPMgr.isShowByNode(button)).toBe(false);
    RPMgr.show('new');
    expect(RPMgr.isShowByNode(button)).toBe(true);
  });
});

it('builds badge paths from the parents of a feature, even if they form a cycle', () => {
  RefLoader.it.put({ FunctionOpenRef: [2, 'refId', 'parentId', 100, 0, 300, 100, 305, 300, 7, 8, 8, 7] });
  expect([305, 100, 9, 7].map(RPPathMgr.prePath)).toEqual(['RP_100.RP_300.RP_305', 'RP_100', 'RP_9', 'RP_8.RP_7']);
});

describe('badge controller', () => {
  const FN = 12;
  const things = ['a', 'b', 'c'];
  const frames = (count: number) => Array.from({ length: count }, () => clock.step(16));
  let isOpen: boolean;
  let checked: string[];

  class ThingCtrl extends RPBaseCtrl {
    protected override readonly wakers = ['thingsCame'];
    readonly things = this.checker(FN, (checker) =>
      things.every((thing) => {
        checked.push(thing);
        return checker.toggle(true, `things.${thing}`);
      }),
    );
  }
  let ctrl: ThingCtrl;

  beforeEach(() => {
    isOpen = true;
    checked = [];
    ctrl = new ThingCtrl();
    vi.spyOn(gameHooks, 'functionClosed').mockImplementation(() => (isOpen ? '' : '达到3级后开启'));
  });
  afterEach(() => {
    vi.restoreAllMocks();
    RPMgr.clear();
  });

  it('checks badges only once, 16 frames after the last change', () => {
    ctrl.throttle();
    frames(5);
    ctrl.throttle();
    frames(15);
    expect(checked).toEqual([]);
    frames(1);
    expect(checked).toEqual(['a']);
  });

  it("checks all badges of a feature while the feature's view is open", () => {
    ctrl.things.check();
    ctrl.collect().uiSwitch![FN]!(true);
    frames(4);
    expect(checked).toEqual(['a', 'a', 'b', 'c']);
    expect(things.map((thing) => RPMgr.isShow(`things.${thing}`))).toEqual([true, true, true]);
  });

  it('checks badges again after an event that the badge controller listens to', () => {
    ctrl.init();
    frames(16);
    EventCenter.event('thingsCame' as any);
    frames(16);
    expect(checked).toEqual(['a', 'a']);
    ctrl.stop();
  });

  it('hides a server-controlled badge until its game feature unlocks', () => {
    const fair = new ServerBadge(FN, CmdRedPointType.CyclicityActivityRed);
    const { server, uiFnOpen } = fair.collect();
    isOpen = false;
    server![fair.type]!({ show: true } as CmdRedPointInfo);
    expect(RPMgr.isShow(fair.path)).toBe(false);
    isOpen = true;
    uiFnOpen![FN]!();
    expect(RPMgr.isShow(fair.path)).toBe(true);
  });

  it('checks badges every second, even at low frame rates', () => {
    let isRipe = false;
    const farm = badges({ fnId: FN, everySecond: true, lights: { ripe: () => isRipe } });
    const wait = (): void => void Array.from({ length: 20 }, () => clock.step(100));
    farm.init();
    wait();
    isRipe = true;
    wait();
    expect(RPMgr.isShow(farm.path('ripe'))).toBe(true);
    farm.stop();
  });

  it("doesn't check badges of a locked game feature or after the logout", () => {
    isOpen = false;
    ctrl.things.check();
    isOpen = true;
    ctrl.init();
    ctrl.stop();
    EventCenter.event('thingsCame' as any);
    frames(20);
    expect(checked).toEqual([]);
  });
});
