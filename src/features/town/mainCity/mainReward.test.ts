import { expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import { setStartLevel } from '#world/testing/past';

await startTestGame((world) => setStartLevel(world, 15));

it("offers a main task's reward in the city unless another dialog opens", async () => {
  await returnToCity(driver);
  const offer = vi.spyOn(TaskProxy.re, 'autoOpenCanRewardMainTaskDialog').mockReturnValue();
  const city = ViewMgr.it.getMediator('MainCityView')!;
  city.setVisible(true);
  await driver.settle();
  expect(offer).toHaveBeenCalledTimes(1);
  city.setVisible(true);
  clock.once(1, offer, () => ViewMgr.it.push('BagView'));
  await driver.settle();
  expect(driver.views()).toContain('BagView');
  expect(offer).toHaveBeenCalledTimes(1);
});
