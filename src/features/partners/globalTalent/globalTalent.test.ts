import { expect, it, vi } from 'vitest';
import { gameHooks } from '#framework/hooks';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { grant, ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { GlobalTalentProxy } from './GlobalTalentProxy';
import { claimableBoxes, levelProgress } from './GlobalTalentRules';

const [PAINTER, TOKENS] = [106, 300106];
const [POSTCARD, DIAMONDS] = [100052, 100002];

const { player } = await startTestGame((world) => setStartLevel(world, 20));
const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
grant(player, [
  { id: POSTCARD, count: 20 },
  { id: DIAMONDS, count: 500 },
]);

it('calculates the progress of a friendship and the claimable reward boxes', () => {
  expect(levelProgress([100, 300, 600, 1000], 400)).toEqual([1, 1, 1 / 3, 0]);
  expect([claimableBoxes(3, [2]), claimableBoxes(3, [2, 3]), claimableBoxes(1, [])]).toEqual([[3], [], []]);
});

it("shows the gained intimacy only after the friend's thank-you dialogs", async () => {
  await driver.open('GlobalTalentView');
  await driver.tap('boxCity1');
  await driver.sees('GlobalTalentCityView');
  await driver.settle();
  await driver.tap('list/0/btnGive');
  await driver.sees('GlobalTalentGiveDialog');
  const gained = '与叶知秋的亲密度+20';
  expect(tips).not.toHaveBeenCalledWith(gained);
  await driver.closeView('GlobalTalentGiveDialog');
  await driver.sees('GlobalTalentChatDialog');
  expect(tips).not.toHaveBeenCalledWith(gained);
  await driver.closeView('GlobalTalentChatDialog');
  await driver.until(() => tips.mock.calls.flat().includes(gained));

  await GlobalTalentProxy.re.sendGlobalTalentBuyGiftStrength(PAINTER, 2);
  for (let i = 0; i < 4; i++) await GlobalTalentProxy.re.sendGlobalTalentGift(PAINTER);
  await driver.until(() => driver.views().includes('GlobalTalentIntimacyUpgradeDialog'));
  for (const view of driver.views().slice(3).reverse()) await driver.closeView(view);
  await driver.tap('list/0/imgTalent');
  await driver.tap('box2');
  await driver.until(() => ownedCount(player, TOKENS) === 10);
  await driver.settle();
  await driver.tap('box2');
  await driver.settle();
  expect(ownedCount(player, TOKENS)).toBe(10);
  expect(tips).toHaveBeenCalledWith('这份礼已经收下了');
});

it('shows a dialog for each friendship that reaches a new level', async () => {
  const { re } = GlobalTalentProxy;
  const others = re.getTalentList().flatMap(({ refId }) => (refId === PAINTER ? [] : refId));
  for (const id of others) {
    await re.sendGlobalTalentFocus(id, true);
    await re.sendGlobalTalentBuyGiftStrength(id, 2);
  }
  while (re.raised.length < others.length) await re.sendGlobalTalentGift();
  const heads: string[] = [];
  for (const _ of others) {
    await driver.sees('GlobalTalentIntimacyUpgradeDialog');
    heads.push(ViewMgr.it.getMediator('GlobalTalentIntimacyUpgradeDialog')!.ui.imgHead.skin);
    await driver.closeView('GlobalTalentIntimacyUpgradeDialog');
  }
  expect(heads).toEqual(others.map((id) => PathUtil.getHeadImgUrl(id)));
  expect(heads).toHaveLength(2);
});

it('asks before buying postcards, and shows how many purchases are left today', async () => {
  await driver.open('GlobalTalentView');
  await driver.tap('btnAdd');
  await driver.sees('CommonAlertDialog');
  expect(await driver.text('CommonAlertDialog')).toContain('今日还剩3次');
});
