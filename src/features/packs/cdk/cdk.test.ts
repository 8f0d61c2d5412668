import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { kitHooks } from '#kit/hooks';
import { UIHelper } from '#kit/UIHelper';
import { GameMgr } from '#platform/procedure/GameMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { setStartLevel } from '#world/testing/past';

await startTestGame((world) => setStartLevel(world, 5));
const copied = vi.spyOn(GameMgr.it, 'copyText2Clipboard').mockImplementation(() => {});
const tips = vi.spyOn(UIHelper, 'showTips');

const gift = () => ItemProxy.re.getCdkGifts()[0]!;

it('reveals the gift code when the player opens the gift', async () => {
  expect(gift().cdkShowRp()).toBe(true);
  kitHooks.queueGiftCode(gift());
  await driver.sees('CdkDialog');
  await driver.tap('btnOpen');
  await driver.tap('btnCopy');
  expect(copied).toHaveBeenCalledWith('TEATIME');
  expect(gift().cdkShowRp()).toBe(false);
  await driver.closeView('CdkDialog');

  kitHooks.queueGiftCode(gift());
  await driver.sees('CdkDialog');
  expect(await driver.text('lblCode')).toBe('TEATIME');
  await driver.closeView('CdkDialog');
});

it('redeems a gift code only once', async () => {
  await driver.open('UserCDKeyDialog');
  await driver.tap('btnSure');
  expect(tips).toHaveBeenLastCalledWith('请先输入礼品码');
  await driver.type('inputCode', 'teatime');
  await driver.tap('btnSure');
  await driver.until(() => tips.mock.lastCall?.[0] === '兑换成功，礼物在信箱里');
  await driver.tap('btnSure');
  await driver.until(() => tips.mock.calls.flat().includes('这个礼品码已经用过了'));
  await driver.closeView('UserCDKeyDialog');
});

it('refuses to open an expired gift', async () => {
  const late = gift();
  Object.assign(late.cdkInfo!, { expiration: '1' });
  kitHooks.queueGiftCode(late);
  expect([driver.views(), tips.mock.lastCall?.[0]]).toEqual([['MainCityView'], '这份礼券已经过期了']);
});
