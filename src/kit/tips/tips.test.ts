import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { ResultCodeRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { HtmlBox } from '#engine/ui/HtmlBox';
import type { Label } from '#engine/ui/Label';
import { registerProxies } from '#framework/facade/BaseProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { resetGlobalState } from '#tests/resetGlobalState';
import { UIHelper } from '../UIHelper';
import { ItemCountChangedFlyItem } from './ItemCountChangedFlyItem';
import { showImgTips } from './showImgTips';
import { TipsManager } from './TipsManager';

const FRAME = 1000 / 60;
const frames = (count: number): void => {
  for (let i = 0; i < count; i++) clock.step(FRAME);
};
const shown = (): string[] =>
  TipsManager.instance.children.map(
    (tip) => (tip.children.find((part) => part instanceof HtmlBox) as HtmlBox).html.source,
  );

const power = (change: string): unknown =>
  expect.stringMatching(`^power <font[^>]*>[${change[0]}]${change.slice(1)}</font>$`);

async function setUp(): Promise<void> {
  registerProxies([ItemProxy, BagProxy]);
  await setUpViews();
}
beforeAll(setUp);
beforeEach(() => frames(400));

it('shows many tips one after the other', () => {
  UIHelper.showTips('');
  UIHelper.showTips('{0} of {1}', null, 'a', 'b');
  UIHelper.showMoneyTips('power ', 2, 5);
  UIHelper.showTips('last');
  expect(shown()).toEqual(['a,b of {1}']);
  frames(10);
  expect(shown()).toEqual(['a,b of {1}', power('+3')]);
  frames(10);
  expect(shown()).toEqual(['a,b of {1}', power('+3'), 'last']);
  frames(200);
  expect(shown()).toEqual([]);
});

it('adds up successive changes of a value in one tip', () => {
  for (let level = 0; level < 8; level++) {
    UIHelper.showMoneyTips('power ', level * 11, (level + 1) * 11);
    frames(12);
  }
  expect(shown()).toEqual([power('+88')]);
  frames(80);
  expect(TipsManager.instance.children[0]!.y).toBe(466.9);
  frames(90);
  expect(shown()).toEqual([]);
  UIHelper.showMoneyTips('power ', 88, 77);
  expect(shown()).toEqual([power('-11')]);
});

it('wraps long tips to fit the screen', () => {
  UIHelper.showTips('Open from level 30 on, and thirty days after the server has begun, once chapter 12 is behind you');
  const [tip] = TipsManager.instance.children;
  const words = tip!.children.find((part) => part instanceof HtmlBox)!;
  const [left, right] = [0, words.width].map((x) => words.localToGlobal({ x, y: 0 }).x);
  expect([left! > 0, right! < stage.width, tip!.height > words.height]).toEqual([true, true, true]);
});

it('shows a picture in the centre for a second, then destroys it', () => {
  const picture = new Node().size(101, 60);
  showImgTips(null);
  showImgTips(picture);
  expect([picture.isOnStage, picture.x, picture.y]).toEqual([true, 324, 637]);
  frames(59);
  expect(picture.destroyed).toBe(false);
  frames(2);
  expect(picture.destroyed).toBe(true);
});

it('hides a flying item until its delay is over', () => {
  const items = [0, 100].map((delay) => {
    const item = new ItemCountChangedFlyItem();
    item.flyAndFadeOut(1, -5, { x: 100, y: 300 }, delay);
    return item;
  });
  expect(items.map((item) => item.visible)).toEqual([true, false]);
  frames(8);
  expect(items.map((item) => item.visible)).toEqual([true, true]);
});

it('escapes markup in names that are inserted into a tip', () => {
  UIHelper.showTips('{0} waves', null, `a<b <img src="http://elsewhere/x.png">`);
  expect(shown()).toEqual(['a&#60;b &#60;img src=&#34;http://elsewhere/x.png&#34;&#62; waves']);
});

it('keeps markup in predefined messages, but escapes markup in inserted names', () => {
  vi.spyOn(ResultCodeRefMgr.it, 'getResultCodeRefById').mockReturnValueOnce({
    code: 7,
    isDisplay: 1,
    tip: "<font color='#ff0000'>{0}</font> left",
  });
  UIHelper.showTips(7, null, '<b>Ann</b>');
  expect(shown()).toEqual(["<font color='#ff0000'>&#60;b&#62;Ann&#60;/b&#62;</font> left"]);
});

it('shows a new text tip in a line that no other tip uses', () => {
  const places = (): number[] => TipsManager.instance.children.map(({ y }) => Math.round(y));
  UIHelper.showTips('a');
  frames(60);
  UIHelper.showTips('b');
  frames(55);
  const [first = 0, second = 0] = places();
  expect(second - first).toBeGreaterThanOrEqual(TipsManager.instance.children[0]!.height);
  // The first tip is gone by now, the second is still visible.
  frames(10);
  UIHelper.showTips('c');
  frames(50);
  expect(places()).toEqual([second, first]);
});

it.each(['BagView', 'CommonAlertDialog'])('shows tips without covering the title of %s', async (view) => {
  await driver.open(view, []);
  const { lbTitle, titleName } = ViewMgr.it.getTop()!.ui as unknown as Record<string, Label | undefined>;
  const title = (lbTitle ?? titleName)!;
  for (let i = 0; i < 6; i++) UIHelper.showTips('a');
  frames(100);
  const { y } = title.localToGlobal({ x: 0, y: 0 });
  const tips = TipsManager.instance.children.map((tip) => tip.y - tip.height / 2);
  expect(tips.length).toBeGreaterThan(3);
  for (const top of tips) expect(top >= y + title.height || top + 58 <= y).toBe(true);
  ViewMgr.it.popAll();
});

it("hides a tip while it would cover the guide's speech", () => {
  const isShown = (): boolean => TipsManager.instance.children[0]!.children.every(({ visible }) => visible);
  UIHelper.showTips('a');
  frames(60);
  expect(isShown()).toBe(true);
  const speech = stage.addChild(new Node()).pos(0, 60).size(750, 120);
  TipsManager.instance.speech = speech;
  frames(1);
  expect(isShown()).toBe(false);
  speech.destroy();
  frames(1);
  expect(isShown()).toBe(true);
});

it('shows tips after an earlier test file of the same process has used them', async () => {
  resetGlobalState();
  await setUp();
  UIHelper.showTips('a');
  expect(shown()).toEqual(['a']);
});
