import { beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '../Clock';
import { hooks } from '../hooks';
import { loader } from '../load/Loader';
import { stage } from '../Stage';
import { packSkeleton, serveSkeletons } from './fixture';
import { Skeleton } from './Skeleton';

const json = {
  bones: [{ name: 'root' }],
  slots: [{ name: 'slot', bone: 'root', attachment: 'a' }],
  skins: { default: { slot: { a: {} } } },
  events: { ping: { int: 3, audio: 'ping.ogg', volume: 0.5 } },
  animations: {
    first: {
      bones: { root: { translate: [{}, { time: 1, x: 100 }] } },
      events: [{ name: 'ping' }, { time: 0.9, name: 'ping' }],
    },
    second: { bones: { root: { rotate: [{}, { time: 2 }] } } },
    still: { bones: { root: { translate: [{ x: 7 }] } } },
  },
};

let heard: string[];

/** Loads a file into a new skeleton on the stage. `atOnce` runs while the file is loading. */
function show(path: string, atOnce: (skeleton: Skeleton) => void = () => {}): Promise<Skeleton> {
  const skeleton = stage.addChild(new Skeleton());
  heard = [];
  for (const type of ['started', 'stopped', 'complete']) skeleton.on(type, null, () => heard.push(type));
  skeleton.on('label', null, (label: { name: string; time: number }) => heard.push(`${label.name} ${label.time}`));
  return new Promise((done) => {
    skeleton.load(path, done);
    atOnce(skeleton);
  });
}

const x = (skeleton: Skeleton): number => Math.round(skeleton.boneAt('root')?.x ?? Number.NaN);

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  stage.destroyChildren();
  for (const path of loader.paths) loader.clear(path);
  serveSkeletons({ 'a/a.sk': packSkeleton(json, ['a']), 'a/bad.sk': new Uint8Array([1, 2, 3]) });
});

describe('Skeleton', () => {
  it("loops a skeleton's first animation after loading", async () => {
    const skeleton = await show('a/a.sk');
    for (let frame = 0; frame < 5; frame++) clock.step(250);
    expect(heard).toEqual(['started', 'ping 0', 'ping 0.9', 'ping 0', 'complete']);
    expect(x(skeleton)).toBe(25);
  });

  it("plays the sounds of labels from the skeleton file's folder", async () => {
    const soundCalled = vi.spyOn(hooks, 'soundCalled');
    await show('a/a.sk');
    for (let frame = 0; frame < 3; frame++) clock.step(250);
    expect(soundCalled.mock.calls).toEqual([['a/ping.ogg', 0.5]]);
  });

  it('loads a skeleton file after a reconnect and calls back only once', async () => {
    const { fetch } = loader.requests;
    loader.requests.fetch = () => Promise.reject(new TypeError('offline'));
    const done = vi.fn();
    const skeleton = stage.addChild(new Skeleton()).load('a/a.sk', done);
    await loader.idle();
    expect(skeleton.isLoaded).toBe(false);
    loader.requests.fetch = fetch;
    clock.step(1000);
    await vi.waitFor(() => expect(skeleton.isLoaded).toBe(true));
    for (let frame = 0; frame < 2; frame++) clock.step(250);
    expect([x(skeleton), done.mock.calls.length]).toEqual([50, 1]);
  });

  it('plays an animation once at the set speed and stops on the last frame', async () => {
    const skeleton = await show('a/a.sk');
    skeleton.rate = 2;
    skeleton.play('first');
    heard = [];
    clock.step(300);
    expect(heard).toEqual(['ping 0']);
    clock.step(300);
    clock.step(300);
    expect(heard).toEqual(['ping 0', 'ping 0.9', 'stopped']);
    expect(x(skeleton)).toBe(100);
    expect(skeleton.isPlaying).toBe(false);
    skeleton.play('second');
    expect(x(skeleton)).toBe(0);
  });

  it.each(['a/a.sk', 'a/bad.sk', 'a/missing.sk'])(
    'raises "started" and "stopped" if an animation is played while %s is loading',
    async (path) => {
      await show(path, (skeleton) => skeleton.play('second'));
      expect(heard).toEqual(['started']);
      for (let frame = 0; frame < 3; frame++) clock.step(1000);
      expect(heard).toEqual(['started', 'stopped']);
    },
  );

  it('stops at once if the animation is missing or has no length', async () => {
    const skeleton = await show('a/a.sk');
    for (const name of ['nothing', 'still']) {
      heard = [];
      skeleton.play(name);
      clock.step(16);
      expect(heard).toEqual(['started', 'stopped']);
    }
    expect(x(skeleton)).toBe(7);
  });

  it('keeps the animation time running while the skeleton is hidden', async () => {
    const skeleton = await show('a/a.sk');
    skeleton.visible = false;
    clock.step(500);
    expect(x(skeleton)).toBe(0);
    skeleton.visible = true;
    clock.step(100);
    expect(x(skeleton)).toBe(60);
    skeleton.play('first').visible = false;
    clock.step(2000);
    expect(x(skeleton)).toBe(100);
  });
});

describe('skeleton file', () => {
  it('frees a shared skeleton file only after its last use', async () => {
    const fetch = vi.spyOn(loader.requests, 'fetch');
    const [one, two] = await Promise.all([show('a/a.sk'), show('a/a.sk')]);
    expect(fetch.mock.calls.map(([url]) => url)).toEqual(['a/a.sk', 'a/sk.png']);
    one.destroy();
    loader.clear('a/a.sk');
    expect(loader.paths).toContain('a/a.sk');
    two.load('');
    loader.clear('a/a.sk');
    expect(loader.paths).toEqual([]);
  });

  it('calls back for every requested skeleton file, but shows only the last one', async () => {
    const done = vi.fn();
    const skeleton = new Skeleton().load('a/missing.sk', done).load('a/a.sk', done).load('a/a.sk', done);
    await loader.idle();
    expect(done).toHaveBeenCalledTimes(3);
    expect(skeleton.animationNames).toEqual(['first', 'second', 'still']);
    skeleton.destroy();
    loader.clear('a/a.sk');
    expect(loader.paths).toEqual([]);
  });
});
