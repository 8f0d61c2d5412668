import { beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { Node, nodeCount } from '#engine/Node';
import { packSkeleton, serveSkeletons } from '#engine/skeleton/fixture';
import { ShakeSpriteDirection } from '#framework/enums/views';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { AniMgr } from './AniMgr';
import { EffectHelper } from './EffectHelper';
import { EffectParams } from './EffectParams';
import { FireWorksEffectUtils } from './FireWorksEffectUtils';
import { runProgress } from './runProgress';
import { ShakeUtils } from './ShakeUtils';

const burst = packSkeleton(
  {
    bones: [{ name: 'root' }],
    slots: [{ name: 'slot', bone: 'root', attachment: 'a' }],
    skins: { default: { slot: { a: {} } } },
    animations: { play: { bones: { root: { rotate: [{}, { time: 1 }] } } } },
  },
  ['a'],
);
const frames = { frames: 5, layers: [] };

let parent: Node;
const pass = (ms: number): void => {
  for (let t = 0; t < ms; t += 20) clock.step(20);
};

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  LayerMgr.it.init();
  ViewMgr.it.init();
  for (const path of loader.paths) loader.clear(path);
  serveSkeletons({ 'effect/burst.sk': burst, 'ani/burst.ani': Buffer.from(JSON.stringify(frames)) });
  parent = LayerMgr.it.topLayer.addChild(new Node());
});

describe('effects', () => {
  it.each([
    ['skeleton', 'burst', 940, EffectHelper.playSpine],
    ['skeleton without a file', 'gone', 0, EffectHelper.playSpine],
    ['animation', 'burst', 440, EffectHelper.playOnceAtlas],
    ['animation without a file', 'gone', 0, EffectHelper.playOnceAtlas],
  ])('calls `ended` once and removes the effect after it has played: %s', async (_, name, length, play) => {
    const nodes = nodeCount();
    const ended = vi.fn();
    play(EffectParams.create(name, { x: 3, y: 4 }), parent, ended);
    const [effect] = parent.children;
    await loader.idle();
    pass(length);
    expect(ended).not.toHaveBeenCalled();
    pass(100);
    expect(ended.mock.calls).toEqual([[effect]]);
    expect(nodeCount()).toBe(nodes);
  });

  it('pauses a repeated animation before each repetition', async () => {
    const effect = AniMgr.it.addAni('burst', parent, 300);
    await loader.idle();
    pass(300);
    expect([effect.isPlaying, effect.index]).toEqual([false, 0]);
    pass(300);
    expect(effect.isPlaying).toBe(true);
    pass(100);
    parent.destroy();
    pass(1000);
    expect(effect.destroyed).toBe(true);
  });

  it('starts no effect if the parent is destroyed while files load', async () => {
    EffectHelper.playSpineBatch([EffectParams.create('burst', { x: 0, y: 0 }, '', true)], parent);
    parent.destroy();
    const nodes = nodeCount();
    await loader.idle();
    expect(nodeCount()).toBe(nodes);
  });

  it('adds a looping animation to a node only once', async () => {
    for (let i = 0; i < 2; i++) EffectHelper.putAtlasEffect('burst', parent, { x: 0, y: 0 }, 2);
    await loader.idle();
    pass(2000);
    expect(parent.children.map(({ name, scaleX }) => [name, scaleX])).toEqual([['ani/burst.ani', 2]]);
  });
});

it("unblocks taps and calls `ended` if a firework's file is missing", async () => {
  const lock = vi.spyOn(ViewMgr.it, 'enableLock');
  const ended = vi.fn();
  FireWorksEffectUtils.addBigFireWork(ended);
  await loader.idle();
  pass(40);
  expect(lock.mock.calls).toEqual([[true], [false]]);
  expect(ended).toHaveBeenCalledOnce();
});

it.each([
  ['in all directions', ShakeSpriteDirection.ALL, true, true],
  ['up and down', ShakeSpriteDirection.UpAndDown, false, true],
  ['from side to side', ShakeSpriteDirection.LeftAndRight, true, false],
])('shakes a node %s, then restores its position and size', (_, direction, across, along) => {
  parent.sway.from({ scaleX: 1.3 }, 300);
  const set = vi.spyOn(parent.sway, 'set');
  ShakeUtils.shakeSprite(parent, false, 3, direction);
  pass(1000);
  const offsets = set.mock.calls.map(([offset]) => offset as { x: number; y: number });
  expect([offsets.some(({ x }) => x !== 0), offsets.some(({ y }) => y !== 0)]).toEqual([across, along]);
  expect(parent.sway).toMatchObject({ x: 0, y: 0, scaleX: 1 });
});

it('rotates a node back and forth for a while, then sets it upright', () => {
  ShakeUtils.shake(parent, -3, 5, 1000);
  const angles = Array.from({ length: 5 }, () => {
    clock.step(250);
    return Math.round(parent.rotation);
  });
  expect(angles).toEqual([-3, 5, -3, 0, 0]);
});

it('animates a progress bar through each gained level', () => {
  const shown: string[] = [];
  const show = (of: string, level: number, current: number): void => {
    shown.length = 0;
    runProgress(
      parent,
      of,
      { level, current },
      (at) => 10 * at,
      (now, max) => {
        const text = `${now.level}: ${now.current}/${max}`;
        if (shown.at(-1) !== text) shown.push(text);
      },
    );
  };
  show('a', 1, 5);
  pass(1000);
  expect(shown).toEqual(['1: 5/10']);

  show('a', 3, 2);
  pass(3000);
  const ends = shown.filter((text) => /^(1: 10|2: 20|3: 2)\//.test(text));
  expect([...ends, shown.at(-1)]).toEqual(['1: 10/10', '2: 20/20', '3: 2/30', '3: 2/30']);

  show('b', 9, 1);
  show('b', 2, 7);
  pass(1000);
  expect(shown).toEqual(['2: 7/20']);

  show('b', 2, 17);
  parent.destroy();
  pass(1000);
  expect(shown).toEqual(['2: 7/20']);
});
