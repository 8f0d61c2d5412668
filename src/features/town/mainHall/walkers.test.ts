/*
 * Checks how figures stroll and talk on a street of 1000 by 800 by stepping the engine's clock by
 * hand. A mocked Math.random fixes direction, distance and pauses, so that positions and times
 * come out as exact numbers. Bubbles go to a separate layer, whose children show what is being
 * said.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { pack } from '#data/ref/packedTable';
import { RefLoader } from '#data/ref/RefLoader';
import { clock } from '#engine/Clock';
import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { createSpeechBubble } from '#kit/map/actor/speechBubble';
import { setUpViews } from '#tests/driver/setUpViews';
import type { BuildingBubbleItemUI } from '#ui/kit/map/BuildingBubbleItem';
import { MainInterfaceDialogRefMgr } from './MainInterfaceDialogRefMgr';
import { MainLittlePeopleAnimation, type StrollCycle } from './MainLittlePeopleAnimation';

const [LEFT_OR_UP, RIGHT_OR_DOWN] = [0, 0.25];
const random = vi.spyOn(Math, 'random');
let street: Node;

beforeAll(async () => {
  await setUpViews();
  RefLoader.it.put({ MainInterfaceDialogRef: pack(['refId', 'desc'], [{ refId: 1, desc: '今天真热闹' }]) });
});
beforeEach(() => {
  street = stage.addChild(new Node()).size(1000, 800);
});

/**
 * Makes a figure do one move. Returns the duration in milliseconds, and the figure's final position and scale. Figures
 * that walk freely go half of the way to the edge.
 */
function walk(cycle: StrollCycle, which: number, place: (walker: MainLittlePeopleAnimation) => void) {
  const walker = new MainLittlePeopleAnimation('zc_01');
  place(walker);
  // Set after `place`, so that a random number drawn there can't use up `which`, the value that
  // picks the direction.
  random.mockReturnValueOnce(which).mockReturnValue(0.5);
  walker.play(cycle);
  // A figure that has finished its walk calls `play` again. The stub, put in after the real first
  // call, catches this: it ends the loop below and leaves the figure where it arrived.
  const next = vi.spyOn(walker, 'play').mockImplementation(() => {});
  let ms = 0;
  for (; next.mock.calls.length === 0; ms += 1000) clock.step(1000);
  return [ms, walker.x, walker.y, Math.round(walker.scaleX * 100) / 100];
}

const free =
  (x: number, y: number, scale = 1) =>
  (walker: MainLittlePeopleAnimation): void => {
    walker.setIsNeedToChangeScale(scale !== 1);
    walker.addToParent(street, x, y, scale);
  };
const between =
  (scale: number) =>
  (walker: MainLittlePeopleAnimation): void => {
    walker.setIsNeedToChangeScale(true);
    walker.addToParentOfPoint(street, 100, 200, 100, 600, scale);
  };

// All rows share a speed of 4 units a second. To the right of x 400, half of the remaining 600 is
// 300: the figure stops at 700 after 75 seconds.
it.each([
  ['up', 'vertical', LEFT_OR_UP, free(100, 400), [50_000, 100, 200, 1]],
  ['down, growing', 'vertical', RIGHT_OR_DOWN, free(100, 0, 0.6), [100_000, 100, 400, 0.8]],
  ['left', 'horizontal', LEFT_OR_UP, free(400, 100), [50_000, 200, 100, 1]],
  ['right', 'horizontal', RIGHT_OR_DOWN, free(400, 100), [75_000, 700, 100, 1]],
  ['down to the second of two points', 'verticalPoint', 0.34, between(0.5), [100_000, 100, 600, 1]],
] as const)("calculates distance, duration and scale of a figure's walk: %s", (_, cycle, which, place, end) => {
  expect(walk(cycle, which, place)).toEqual(end);
});

it('shows a speech bubble for 5 seconds after a pause of 15 to 40 seconds', () => {
  const heard = (chance: number): number[] => {
    const layer = stage.addChild(new Node());
    const walker = new MainLittlePeopleAnimation('zc_01');
    walker.addToParent(street, 0, 0);
    random.mockReturnValue(chance);
    walker.addTalkParent(layer);
    const times = Array.from({ length: 56 }, (_, second) => {
      clock.step(1000);
      const bubble = layer.children[0] as BuildingBubbleItemUI | undefined;
      return bubble?.lbContent.text === '今天真热闹' ? second + 1 : 0;
    }).filter(Boolean);
    // With a chance of 0, a bubble is still up at second 56, so the figure has to take it along.
    walker.destroy();
    expect(layer.children).toEqual([]);
    return times;
  };
  // With the shortest pause, the bubble is up from second 15 to 19, gone at 20 and back after
  // another 15. With the longest, only one fits into 56 seconds.
  expect(heard(0)).toEqual([15, 16, 17, 18, 19, 35, 36, 37, 38, 39, 55, 56]);
  expect(heard(0.999)).toEqual([40, 41, 42, 43, 44]);
});

it("doesn't repeat the text of the last speech bubble", () => {
  const lines = ['今天真热闹', '排队也值得！'].map((desc, refId) => ({ refId, desc }));
  vi.spyOn(MainInterfaceDialogRefMgr.it, 'getRefs').mockReturnValue(lines);
  random.mockReturnValue(0);
  const layer = stage.addChild(new Node());
  // Two figures speak, so the last text has to be remembered across figures.
  for (const skin of ['zc_01', 'zc_02']) {
    const walker = new MainLittlePeopleAnimation(skin);
    walker.addToParent(street, 0, 0);
    walker.hearOn(layer);
    walker.speak();
  }
  const heard = (layer.children as BuildingBubbleItemUI[]).map(({ lbContent }) => lbContent.text);
  expect(new Set(heard).size).toBe(2);
});

it('makes speech bubbles high enough for two lines', () => {
  const TAIL = 20;
  const bubble = stage.addChild(createSpeechBubble('这茶香，隔着桥都闻得到。'));
  const [picture] = bubble.children;
  const { lbContent } = bubble;
  // The text must end above the tail, the lowest 20 units of the picture.
  expect(lbContent.y + lbContent.displayHeight).toBeLessThan(picture!.y + picture!.height - TAIL);
  bubble.destroy();
});

it('stops a walking figure until it is started again', () => {
  const walker = new MainLittlePeopleAnimation('zc_01');
  walker.addToParent(street, 400, 0);
  random.mockReturnValue(0.25);
  walker.play('horizontal');
  clock.step(1000);
  walker.pause();
  const { x } = walker;
  clock.step(1000);
  // The first check proves that the figure was walking before the pause.
  expect([x > 400, walker.x]).toEqual([true, x]);
  walker.start();
  clock.step(1000);
  expect(walker.x).toBeGreaterThan(x);
});
