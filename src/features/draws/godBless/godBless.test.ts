import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { ADProxy } from '#features/packs/ad/ADProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import type { ADGodBlessMainUI } from '#ui/godBless/ADGodBlessMain';
import { ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { ADGodBlessProxy } from './ADGodBlessProxy';
import { ADGodBlessCtrl } from './badges';

const CARD = 200011;

const { player } = await startTestGame((begun) => setStartLevel(begun, 27));
const isLit = (): boolean => RPMgr.isShow(ADGodBlessCtrl.path(RPPathMgr.Other));

it('rewards up to ten completed videos a day', async () => {
  await driver.open('ADGodBlessMain');
  await waitForText('lblTimer', '0/10');
  const before = ownedCount(player, CARD);
  const tips = vi.spyOn(gameHooks, 'showTips');
  // The test host has no rewarded videos.
  await driver.tap('btnWatch');
  await driver.until(() => tips.mock.lastCall?.[0] === Language.languageAD.adNotReady);
  const films = vi.spyOn(ADProxy.re, 'watchAD2').mockResolvedValue(true);
  for (const _ of [1, 2]) {
    await driver.tap('btnWatch');
    await closeRewardDialog();
  }
  films.mockResolvedValueOnce(false);
  await driver.tap('btnWatch');
  await driver.settle();
  expect(ownedCount(player, CARD) - before).toBe(2);
  await driver.until(isLit);
  await driver.tap('list/0/btnTake');
  await closeRewardDialog();
  expect(ownedCount(player, CARD) - before).toBe(4);
  await driver.until(() => !isLit());

  for (let seen = 2; seen < 10; seen++) await ADGodBlessProxy.re.sendAdWatch();
  await expect(ADGodBlessProxy.re.sendAdWatch()).rejects.toBeDefined();
  films.mockClear();
  await closeRewardDialog();
  await driver.settle();
  expect((ViewMgr.it.getMediator('ADGodBlessMain')!.ui as ADGodBlessMainUI).btnWatch.gray).toBe(true);
  await driver.tap('btnWatch');
  expect([films.mock.calls.length, tips.mock.lastCall?.[0]]).toEqual([0, '今天的短片都看完了，明天再来']);
});
