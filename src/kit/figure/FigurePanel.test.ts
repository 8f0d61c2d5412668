/*
 * Checks that a figure panel follows the newest request for clothes and when it shows the figure.
 * The skeleton's `wear` and `loadAni` are replaced by spies, so no skeleton file is loaded and the
 * tests decide when clothes arrive.
 */
import { expect, it, vi } from 'vitest';
import { call } from '#engine/Handler';
import { Image } from '#engine/ui/Image';
import { gameHooks } from '#framework/hooks';
import { kitHooks } from '../hooks';
import { FigurePanel } from './FigurePanel';
import { SpineSkeletonEx } from './SpineSkeletonEx';

it('shows the newest clothes even if those of an earlier suit load later', async () => {
  const worn = vi.spyOn(SpineSkeletonEx.prototype, 'wear').mockReturnThis();
  vi.spyOn(SpineSkeletonEx.prototype, 'loadAni').mockReturnThis();
  let answer: (clothes: number[]) => void = () => {};
  vi.spyOn(kitHooks, 'suitClothes').mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  vi.spyOn(gameHooks, 'clothingBackground').mockImplementation(([piece]) => (piece ? `${piece}.jpg` : ''));
  const ground = Object.assign(new Image(), { skin: 'hall.png' });
  const panel = new FigurePanel();
  panel.standOn(ground);
  const early = panel.suit(101);
  await panel.wear([506101]);
  // The suit's clothes arrive after the second request. The suit took number 1 but the panel's
  // counter is now 2, so its `wear` call returns before it touches the figure or the background.
  answer([501101]);
  await early;
  expect(worn.mock.calls).toEqual([[['dress/newClothes/506101/sk.txt'], expect.any(Function)]]);
  expect(ground.skin).toBe('506101.jpg');
  await panel.wear([]);
  expect(ground.skin).toBe('hall.png');
  panel.destroy();
});

it('hides the figure until its clothes are loaded', async () => {
  vi.spyOn(SpineSkeletonEx.prototype, 'loadAni').mockReturnThis();
  const wear = vi.spyOn(SpineSkeletonEx.prototype, 'wear').mockReturnThis();
  const panel = new FigurePanel();
  const isSeen = () => panel.children[0]!.visible;
  await panel.wear([506101]);
  expect(isSeen()).toBe(false);
  // Runs the callback that the panel passed to the skeleton, as if the files had just been loaded.
  call(wear.mock.lastCall![1]);
  expect(isSeen()).toBe(true);
  panel.destroy();
});
