import { it } from 'vitest';
import { loader } from '#engine/load/Loader';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { setRichStart } from '#world/testing/past';
import { driver } from './driver/headless';
import { startTestGame } from './driver/play';

await startTestGame(setRichStart);

it.each([
  [
    "a shop's room",
    'industry/room/boutique.png',
    () => driver.open('IndustryMain', [1]),
    () => driver.open('IndustryMain', [2]),
  ],
  [
    "a suit's background",
    'bg/dress/101.jpg',
    () => driver.open('DressSuitUpgradeView', [ClothingSuitRefMgr.it.getAllRefs()]),
    () => driver.tap('btnNext'),
  ],
  [
    'a partner',
    'ui/kit/bust/101.png',
    () => driver.open('TalentBattleInfoDialog', [101]),
    () => driver.tap('btnRight'),
  ],
  [
    'a page of the partner book',
    'ui/kit/bookPage/101.png',
    () => driver.open('TalentBookDialog'),
    () => driver.tap('tab/1'),
  ],
])('frees the texture of %s when the next picture replaces it', async (_, picture, open, turn) => {
  await open();
  await driver.until(() => loader.texture(picture) !== null);
  await turn();
  await driver.until(() => loader.texture(picture) === null);
  await driver.closeView(driver.views().at(-1)!);
});
