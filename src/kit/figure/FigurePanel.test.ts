import { expect, it, vi } from 'vitest';
import { kitHooks } from '../hooks';
import { FigurePanel } from './FigurePanel';
import { SpineSkeletonEx } from './SpineSkeletonEx';

it('wears what was asked for last, though the answer for an earlier suit comes later', async () => {
  const worn = vi.spyOn(SpineSkeletonEx.prototype, 'wear').mockReturnThis();
  vi.spyOn(SpineSkeletonEx.prototype, 'loadAni').mockReturnThis();
  let answer: (clothes: number[]) => void = () => {};
  vi.spyOn(kitHooks, 'suitClothes').mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const panel = new FigurePanel();
  const early = panel.suit(101);
  await panel.wear([506101]);
  answer([501101]);
  await early;
  expect(worn.mock.calls).toEqual([[['dress/newClothes/506101/sk.txt']]]);
  panel.destroy();
});
