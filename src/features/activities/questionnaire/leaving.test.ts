import { expect, it } from 'vitest';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { setStartLevel } from '#world/testing/past';

await startTestGame((one) => setStartLevel(one, 30));
const openIt = async (): Promise<void> => {
  await driver.open('QuestionnaireMainView');
  await driver.settle();
};

it('closes the questionnaire for good when the player declines to answer', async () => {
  await openIt();
  await driver.tap('btnExit');
  await driver.tap('btnConfirm');
  await driver.until(() => !driver.views().includes('QuestionnaireMainView'));
  await driver.settle();
  expect(driver.views()).toEqual(['MainCityView']);
  await openIt();
  expect(driver.views()).toEqual(['MainCityView']);
});
