import { beforeAll, beforeEach, expect, it } from 'vitest';
import { clock } from '#engine/Clock';
import { HtmlBox } from '#engine/ui/HtmlBox';
import { openStage } from '../../../tests/driver/screens';
import { UIHelper } from '../UIHelper';
import { TipsManager } from './TipsManager';

const FRAME = 1000 / 60;
const frames = (count: number): void => {
  for (let i = 0; i < count; i++) clock.step(FRAME);
};
const shown = (): string[] =>
  TipsManager.instance.children.map((tip) => (tip.children.find((part) => part instanceof HtmlBox) as HtmlBox).html);

beforeAll(openStage);
beforeEach(() => frames(400));

it('turns a burst into a stream', () => {
  UIHelper.showTips('');
  UIHelper.showTips('{0} of {1}', null, 'a', 'b');
  UIHelper.showMoneyTips('power');
  UIHelper.showTips('last');
  expect(shown()).toEqual(['a,b of {1}']);
  frames(10);
  expect(shown()).toEqual(['a,b of {1}', 'power']);
  frames(10);
  expect(shown()).toEqual(['a,b of {1}', 'power', 'last']);
  frames(200);
  expect(shown()).toEqual([]);
});

it('gives each tip a line of its own', () => {
  const places = (): number[] => TipsManager.instance.children.map(({ y }) => Math.round(y));
  UIHelper.showTips('a');
  frames(60);
  UIHelper.showTips('b');
  frames(55);
  const [first = 0, second = 0] = places();
  expect(second - first).toBeGreaterThanOrEqual(TipsManager.instance.children[0]!.height);
  // The first is gone by now, the second is not.
  frames(10);
  UIHelper.showTips('c');
  frames(50);
  expect(places()).toEqual([second, first]);
});
