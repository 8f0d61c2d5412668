import { beforeAll, beforeEach, expect, it } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { Node } from '#engine/Node';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BaseMediator } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { loadView } from '#framework/view/viewSources';
import { CmdItemType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { kitHooks } from '../hooks';
import type { ItemBox } from '../item/ItemBox';
import { UIHelper } from '../UIHelper';
import { celebrationLevel } from './celebrate';
import type { ItemRewardDialog } from './ItemRewardDialog';

const MONEY = 100001;
const DIAMONDS = 100002;
const { clothing, redpacket, cdkeyGift } = CmdItemType;
const steps: string[] = [];
const item = (itemRefId: number, itemType = CmdItemType.item, ext = ''): ItemVO =>
  Object.assign(new ItemVO(itemRefId, 1), { itemType, ext });
const gift = (id: number, expiration: number): ItemVO =>
  item(id, cdkeyGift, JSON.stringify({ uuid: `${id}`, expiration }));
const popup = () => (ViewMgr.it.getMediator('ItemRewardDialog') as ItemRewardDialog).ui.listItem;
const listed = () => popup().array.map((one) => one?.itemRefId);

beforeAll(async () => {
  registerProxies([ItemProxy]);
  await setUpViews();
  await loadView('ItemRewardDialog');
  EventCenter.ED.on(NotifyName.DIALOG_CLOSE, steps, (name: string) => steps.push(`closed ${name}`));
  EventCenter.ED.on(NotifyName.MAIN_TASK_SHOW_TIPS, steps, () => steps.push('tips'));
  Object.assign(kitHooks, {
    showNewClothes: (id: number, done: () => void, onlyNew: boolean) => {
      steps.push(`clothes ${id} ${onlyNew}`);
      done();
    },
    queueRedPacket: ({ uniqueId, refId }) => steps.push(`packet ${refId} ${uniqueId}`),
    queueGiftCode: ({ itemRefId }) => steps.push(`gift ${itemRefId}`),
  } satisfies Partial<typeof kitHooks>);
});
beforeEach(() => {
  ViewMgr.it.popAll();
  steps.length = 0;
});

it('presents new clothes before the popup with all received items', async () => {
  const now = TimerUtils.serverTime;
  const received = [item(1, clothing), item(MONEY), gift(5, now - 1), item(2, clothing), item(3, redpacket, 'r1')];
  UIHelper.showRewardView(received, () => steps.push('done'), null, false, '', false);
  expect(steps.splice(0).sort()).toEqual(['clothes 1 false', 'clothes 2 true', 'packet 3 r1', 'tips']);
  expect(listed()).toEqual([MONEY, 1, 2]);
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
  expect(steps.splice(0)).toEqual(['closed ItemRewardDialog', 'done']);

  UIHelper.showRewardView([gift(6, now + 1000)]);
  expect([steps, listed()]).toEqual([['tips', 'gift 6'], []]);
});

it('adds a reward to the popup that is already open', async () => {
  UIHelper.showRewardView([item(MONEY)], () => steps.push('first'));
  UIHelper.showRewardView([item(100002)], () => steps.push('second'));
  expect(listed().sort()).toEqual([MONEY, 100002]);
  // An immediate tap would count as the second one of a double tap.
  await driver.settle();
  await driver.tap('imgGuideClose');
  await driver.settle();
  expect(steps).toEqual(['tips', 'tips', 'closed ItemRewardDialog', 'first', 'second']);
});

it('shows all items at full size if another reward arrives while the popup opens', async () => {
  UIHelper.showRewardView([item(MONEY), item(DIAMONDS)]);
  await driver.advance(50);
  UIHelper.showRewardView([item(200012)]);
  await driver.advance(2000);
  expect((popup().cells as ItemBox[]).map(({ scaleX, sway }) => scaleX * sway.scaleX)).toEqual([1, 1, 1]);
});

it('lists only new rewards if a page has covered the popup', () => {
  class Page extends BaseMediator {
    static override readonly NAME = 'Page';
    override init(): void {
      this.setViewComponent(new Node());
    }
  }
  UIHelper.showRewardView([item(MONEY)]);
  ViewMgr.it.push(Page);
  UIHelper.showRewardView([item(DIAMONDS)]);
  expect(listed()).toEqual([DIAMONDS]);
});

it('closes the reward popup after a pause when the story plays automatically', async () => {
  UIHelper.showRewardView([item(MONEY)], null, { name: 'MainlineProxy' });
  await driver.advance(1000);
  expect(driver.views()).toEqual(['ItemRewardDialog']);
  await driver.advance(1000);
  expect(driver.views()).toEqual([]);
});

it('marks the bonus items of a purchase in the reward popup', async () => {
  UIHelper.showRewardView([item(MONEY), item(DIAMONDS)], null, { give: [DIAMONDS] }, false);
  await driver.settle();
  expect((popup().cells as ItemBox[]).map(({ imgTag }) => imgTag.skin !== '')).toEqual([false, true]);
});

it('calls `closed` at once if there is no reward to show', () => {
  UIHelper.showRewardView([], () => steps.push('done'));
  expect([steps, driver.views()]).toEqual([['done', 'tips'], []]);
});

it.each([
  [4, 4, 1],
  [5, 3, 2],
  [17, 4, 4.5],
])('lists %i rewards in %i columns and %d rows', async (count, columns, rows) => {
  UIHelper.showRewardView(Array.from({ length: count }, () => item(MONEY)));
  const { repeatX, height } = popup();
  expect([repeatX, Math.round(((height + 12) / 140) * 10) / 10]).toEqual([columns, rows]);
});

it.each([
  ['twenty coins', [item(MONEY)], 'small'],
  ['a few diamonds', [item(DIAMONDS)], 'great'],
  ['a chest of coins, flowers and tea', [MONEY, 200127, 200305].map((id) => item(id)), 'great'],
  ['new clothes', [item(MONEY), item(1, clothing)], 'rare'],
])('chooses the celebration effects for %s', (_, items, joy) => {
  expect(celebrationLevel(items)).toBe(joy);
});
