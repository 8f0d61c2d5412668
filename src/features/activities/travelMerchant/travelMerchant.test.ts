import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { play } from '#tests/driver/play';
import { sleep } from '#tests/driver/sleep';
import { beginAt, beginAtNoon } from '#world/testing/past';

const { world } = await play((world) => {
  beginAtNoon(world);
  beginAt(world, 15);
});
const calls = (): boolean => RPMgr.isShow(getIconRPPath(eOpenRefId.limitCaravan));

it('comes at midnight to whoever plays, and calls no more once she has looked at his cart', async () => {
  await sleep(world);
  await driver.until(() => driver.views().includes('LimitCaravanView'));
  await driver.closeView('LimitCaravanView');
  await driver.settle();
  expect(calls()).toBe(false);
});
