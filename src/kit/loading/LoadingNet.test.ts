import { expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { whenIdle } from '#framework/view/whenIdle';
import { LoadingNet } from './LoadingNet';

const pass = (ms: number): void => {
  for (let t = 0; t < ms; t += 100) clock.step(100);
};

it('blocks the screen until all requests are answered, or until a timeout', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const cover = LoadingNet.it;
  const spinner = cover.children.find((child) => child instanceof Skeleton)!;
  const looks = (): string => (cover.visible ? (spinner.visible ? 'spinner' : 'covered') : 'open');
  const seen: string[] = [];
  const steps: (() => void)[] = [
    () => cover.show(true),
    () => cover.show(true),
    () => cover.show(false),
    () => pass(1500),
    () => pass(200),
    () => cover.show(false),
    () => cover.show(false),
    () => cover.show(true),
    () => pass(9900),
    () => cover.show(true),
    () => pass(9900),
    () => pass(200),
  ];
  for (const step of steps) {
    step();
    seen.push(looks());
  }
  expect(seen.join(' ')).toBe('covered covered covered covered spinner open open covered spinner spinner spinner open');
});

it.each([
  ['answered', () => LoadingNet.it.show(false)],
  ['lost', () => pass(10_000)],
])('runs waiting `whenIdle` callbacks after a request is %s', (_, end) => {
  const shown = vi.fn();
  LoadingNet.it.show(true);
  whenIdle(() => !LoadingNet.it.visible, shown);
  pass(100);
  expect(shown).not.toHaveBeenCalled();
  end();
  pass(100);
  expect(shown).toHaveBeenCalledOnce();
});
