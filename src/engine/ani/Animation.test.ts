import { expect, it, vi } from 'vitest';
import { clock } from '../Clock';
import { loader } from '../load/Loader';
import { Node } from '../Node';
import { Animation } from './Animation';
import { type AniFile, pictureAt, valuesAt } from './frames';

const FILE: AniFile = {
  interval: 100,
  frames: 10,
  labels: { hit: 5 },
  actions: { wave: [2, 4] },
  layers: [
    {
      node: 'star',
      keys: [
        { f: 0, x: 0, alpha: 1 },
        { f: 4, x: 40, ease: 'hold' },
        { f: 8, x: 100 },
      ],
    },
  ],
};

function play(set: (ani: Animation) => void): { ani: Animation; star: Node; heard: string[] } {
  const scene = new Node();
  const star = scene.addChild(new Node());
  star.$varName = 'star';
  star.y = 7;
  const ani = scene.addChild(new Animation());
  const heard: string[] = [];
  ani.on('label', null, (name: string) => heard.push(name));
  ani.on('complete', null, () => heard.push('complete'));
  ani.data = FILE;
  set(ani);
  return { ani, star, heard };
}

it('interpolates values between keyframes unless the easing is "hold"', () => {
  const at = (time: number): number => valuesAt(FILE.layers[0]!.keys, time).x;
  expect([0, 2, 3.5, 4, 7.9, 8, 9].map(at)).toEqual([0, 20, 35, 40, 40, 100, 100]);
  expect(valuesAt([], 3)).toEqual({ x: 0, y: 0, scaleX: 1, scaleY: 1, rotation: 0, alpha: 1 });
  expect(
    pictureAt(
      {
        picture: 'a',
        keys: [
          { f: 3, picture: 'b' },
          { f: 5, x: 1 },
        ],
      },
      6,
    ),
  ).toBe('b');
});

it('stays on the last frame after playing an animation once', () => {
  const { ani, star, heard } = play((a) => a.play(0, false));
  clock.step(450);
  expect([star.x, star.y, heard]).toEqual([40, 7, []]);
  clock.step(100);
  expect(heard).toEqual(['hit']);
  for (let i = 0; i < 10; i++) clock.step(100);
  expect([ani.index, ani.isPlaying, heard]).toEqual([9, false, ['hit', 'complete']]);
});

it('loops only the frames of the given action', () => {
  const { ani, heard } = play((a) => a.play(0, true, 'wave'));
  const seen = Array.from({ length: 7 }, () => {
    clock.step(100);
    return ani.index;
  });
  expect(seen).toEqual([3, 4, 2, 3, 4, 2, 3]);
  expect(heard).toEqual(['complete', 'complete']);
  ani.destroy();
});

it('continues playing after another file has loaded', () => {
  const load = vi.spyOn(loader, 'load').mockImplementation(() => {});
  const { ani } = play((a) => a.play());
  ani.source = 'next.ani';
  clock.step(16);
  const arrive = load.mock.calls[0]![2] as (file: AniFile) => void;
  arrive(FILE);
  clock.step(250);
  expect([ani.isPlaying, ani.index]).toEqual([true, 2]);
  ani.destroy();
});

it('raises "complete" for an empty animation', () => {
  const ani = new Animation();
  const done = vi.fn();
  ani.on('complete', null, done);
  ani.play();
  clock.step(16);
  clock.step(16);
  expect(done).toHaveBeenCalledOnce();
});
