import { expect, it, vi } from 'vitest';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { driver } from '../../../tests/driver/headless';
import { play } from '../../../tests/driver/play';
import { beginAt } from '../../../world/testing/past';
import { RewardRecoveryProxy } from '../rewardRecovery/RewardRecoveryProxy';

await play((world) => beginAt(world, 15));

it('leaves the arrow to more icons within reach when the column is full', async () => {
  vi.spyOn(RewardRecoveryProxy.re, 'hasRedPoint', 'get').mockReturnValue(true);
  AppFacade.it.tell(NotifyName.MAIN_CITY_UPDATE_ICON);
  await driver.settle();
  expect((await driver.text('listRight')).split('\n')).toHaveLength(7);
  await driver.tap('rightArrow');
  expect(await driver.text('listRightFunc')).toContain('礼品码');
});
