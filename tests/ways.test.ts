import { expect, it, vi } from 'vitest';
import { mainTaskRef } from '#features/town/task/tables';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { join } from '#world/kit/partners';
import { tableOf } from '#world/kit/tables';
import { driver } from './driver/headless';
import { backTo, play } from './driver/play';

const { player } = await play();

it('leads from each main task to a view that stays open', async () => {
  join(player, 101);
  await driver.until(() => driver.views().includes('TalentGetDialog'));
  vi.spyOn(gameHooks, 'functionClosed').mockReturnValue('');
  const nowhere: string[] = [];
  for (const way of new Set(tableOf(mainTaskRef).map(({ targetLocation }) => targetLocation))) {
    await backTo('MainCityView');
    GetWayMgr.it.pushMediatorOfId(way, 'MainTaskDialogView');
    await driver.settle();
    if (driver.views().length === 1) nowhere.push(way);
  }
  expect(nowhere).toEqual([]);
});
