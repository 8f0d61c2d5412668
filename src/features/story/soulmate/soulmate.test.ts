import { expect, it } from 'vitest';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { logInAgain } from '#tests/driver/enter';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import type { HomeViewUI } from '#ui/home/HomeView';
import { grant, RENOWN } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { SoulmateProxy } from './SoulmateProxy';

const LEVEL_18 = 40_000;
const [LIN, PEI] = ['400101', '400201'];

const { player } = await startTestGame((world) => setStartLevel(world, 16));

/** Id of the clothes that the soulmate in the open home view wears. */
async function companion(): Promise<string | undefined> {
  const { boxMale } = ViewMgr.it.getTop()!.ui as HomeViewUI;
  const men = (): Skeleton[] =>
    boxMale.children.flatMap(({ children }) => children).filter((one) => one instanceof Skeleton);
  await driver.until(() => men().length > 0);
  expect(men()).toHaveLength(1);
  return /modelMale\/(\d+)/.exec(men()[0]!.url)?.[1];
}
const visit = () => driver.open('OtherHomeView', { playerId: player.id, serverId: 0, makeMoneySpeed: 0 });

it("shows an invited soulmate in the player's home, also to visitors", async () => {
  await driver.open('HomeView');
  expect(await companion()).toBe(LIN);
  await driver.closeView('HomeView');

  // No soulmate is introduced while the dressing view is open, because the player may be in a contest.
  await driver.open('DressMainView');
  grant(player, [{ id: RENOWN, count: LEVEL_18 }]);
  await driver.settle();
  expect(driver.views()).toEqual(['MainCityView', 'DressMainView']);
  await driver.closeView('DressMainView');
  while (driver.views().at(-1) !== 'SoulmateUnlockDialog') {
    await driver.until(() => driver.views().length > 1);
    const top = driver.views().at(-1)!;
    if (top !== 'SoulmateUnlockDialog') await driver.closeView(top);
  }
  expect(await driver.text('lbName')).toBe('裴长安');
  await returnToCity(driver);

  await driver.open('GlobalTalentCityView', 2);
  await driver.tap('btnSoulmate');
  await waitForText('lbNear', '0/300');
  await driver.tap('btnInvite');
  await driver.until(() => SoulmateProxy.re.getFavorite()?.soulmateRefId === 2);

  GameMgr.it.forceExitGame();
  await driver.settle();
  await logInAgain(driver);
  await returnToCity(driver);
  await driver.open('HomeView');
  expect(await companion()).toBe(PEI);
  await visit();
  expect(await companion()).toBe(PEI);
  await driver.tap('boxSoulmate');
  await driver.sees('OtherSoulmateDialog');
  expect(await driver.text('lbName')).toBe('裴长安');
});
