import { expect, it } from 'vitest';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { ZodiacMainViewUI } from '#ui/zodiac/ZodiacMainView';
import { grant } from '#world/kit/goods';
import { powerOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';
import { ZodiacMgr } from './ZodiacMgr';
import { ZodiacProxy } from './ZodiacProxy';

const LI = 101;
const [SAND, CORE, MONEY] = [200125, 200126, 100001];
const STARS = [1, 2, 3, 4, 5];

const { player } = await startTestGame((world) => setStartLevel(world, 17));
grant(player, [
  { id: SAND, count: 1000 },
  { id: CORE, count: 100 },
]);
await driver.open('ZodiacMainMediator');

const screen = (): ZodiacMainViewUI => ViewMgr.it.getMediator('ZodiacMainMediator')!.view as ZodiacMainViewUI;
const chosen = (): string => `${screen().lblLevel.text}`;

async function complete(constellation: number): Promise<void> {
  for (const star of STARS) {
    while (ZodiacMgr.it.getPointLevel(constellation, star) < 5) {
      await ZodiacProxy.re.sendZodiacPointLevelUp(constellation, star);
    }
  }
}

it("keeps the selected star when the player's money changes", async () => {
  const before = TalentProxy.re.getTalentPower(LI);
  await driver.tap('btn');
  await driver.until(() => chosen() === '角宿一 (Lv.1)');
  expect(TalentProxy.re.getTalentPower(LI)).toBe(powerOf(player, LI));
  expect(TalentProxy.re.getTalentPower(LI)).toBeGreaterThan(before);
  await driver.tap('btn');
  await driver.until(() => chosen() === '角宿二 (Lv.0)');
  await driver.tap('zodiacItem/boxPoints/0');
  expect(chosen()).toBe('角宿一 (Lv.2)');
  grant(player, [{ id: MONEY, count: 1 }]);
  await driver.settle();
  expect(chosen()).toBe('角宿一 (Lv.2)');
});

it('lists the next zodiac sign in the open view as soon as a sign unlocks', async () => {
  const signs = (): number => screen().listZodiac.array.length;
  expect([signs(), screen().htmlBox.visible]).toEqual([2, true]);
  await complete(11);
  expect([signs(), screen().lblUnlockTips.text]).toEqual([2, expect.stringContaining('1座青龙')]);
  await complete(12);
  await driver.settle();
  expect([signs(), ZodiacMgr.it.getZodiacUnLockTips(2)]).toEqual([3, '']);
  expect(ZodiacMgr.it.getAttribute(2).minAtk.tenThousand).toBe(550);
  expect(ZodiacMgr.it.getAttribute(0).minAtk.tenThousand).toBe(700);
});
