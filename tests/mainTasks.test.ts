import { afterAll, beforeAll, expect, it } from 'vitest';
import type { ItemVO } from '#data/item/ItemVO';
import type { BagView } from '#features/bag/view/BagView';
import { TaskProxy } from '#features/task/TaskProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { TaskState } from '#protocol/net';
import { startWorld, type World } from '../world/world';
import { enter } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

let world: World;
beforeAll(async () => {
  world = await startWorld({ port: 0 });
  await startClient(world);
});
afterAll(() => world.close());

const LAST_TASK = 12;
const MOST_TAPS = 200;

interface Goal {
  readonly type: string;
  readonly condition: number;
}

const cellOf = (itemId: number): number => {
  const { listItem } = (ViewMgr.it.getMediator('BagView') as BagView).ui;
  return (listItem.array as ItemVO[]).findIndex(({ itemRefId }) => itemRefId === itemId);
};

/** What a player taps to reach her goal, wherever the task led her. */
const WORK: Readonly<Record<string, (goal: Goal) => string>> = {
  BuildingBuildlDialog: () => 'btnBuild',
  BuildingExtensionDialog: () => 'btnExtension',
  IndustryMain: ({ type }) => (type === 'hire' ? 'btnExtension' : 'btnExtend'),
  BagView: ({ condition }) => `listItem/${cellOf(condition)}`,
  ItemInfoDialog: () => 'btnUse',
  TaskView: () => 'list/0/btnTake',
  IdentityPreView: () => 'boxDailyReward',
};
const LEAVE: Readonly<Record<string, string>> = {
  IndustryMain: 'btnClose',
  ItemInfoDialog: 'btnClose',
  BagView: 'btnBack',
  TaskView: 'btnBack',
  IdentityPreView: 'btnBack',
};
const ALWAYS: Readonly<Record<string, string>> = { MainCityView: 'viewTask', MainTaskDialogView: 'btnGO' };

it('leads a new player from task to task, each to the place where it can be done', async () => {
  await enter(driver);
  for (let taps = 0; TaskProxy.re.getMainTask()!.row.id < LAST_TASK; taps++) {
    await driver.settle();
    const { info, row } = TaskProxy.re.getMainTask()!;
    const view = driver.views().at(-1)!;
    expect(taps, `${row.desc}, in ${view}`).toBeLessThan(MOST_TAPS);
    const isReady = info.state === TaskState.Achieved;
    const control = ALWAYS[view] ?? (isReady ? LEAVE[view] : WORK[view]?.(row.finishCondition as Goal));
    if (control) await driver.tap(control);
    // Whatever else is on top celebrates something.
    else await driver.closeView(view);
    world.clock.advance(3000);
  }
});
