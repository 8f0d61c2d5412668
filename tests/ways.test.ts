import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { rowFiles } from '#assets/rowFiles';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { activityFiles } from '#world/kit/activity/files';
import { finishAllContent } from '#world/testing/finishAllContent';
import { setRichStart } from '#world/testing/past';
import { driver } from './driver/headless';
import { closeViewsAbove, startTestGame } from './driver/play';

const { player } = await startTestGame(setRichStart);

/** Navigation target that shows the street and opens no view. Used by goals such as a daily login. */
const STREET_TARGET = '101';

interface Row {
  readonly targetLocation?: number | string;
}
const tables = [
  ...rowFiles().map(({ path }): readonly Row[] => JSON.parse(readFileSync(path, 'utf8'))),
  ...[...activityFiles.values()].flatMap((file) => Object.values(file.tables) as (readonly Row[])[]),
];

it('opens a view for the navigation target of each task and goal', async () => {
  const nowhere: string[] = [];
  const ways = new Set(tables.flat().flatMap(({ targetLocation: way }) => (way ? `${way}` : [])));
  ways.delete(STREET_TARGET);
  for (const way of ways) {
    await closeViewsAbove('MainCityView');
    GetWayMgr.it.pushMediatorOfId(way, 'MainTaskDialogView');
    await driver.settle();
    if (driver.views().length === 1) nowhere.push(way);
  }
  expect(nowhere).toEqual([]);
});

it('opens the general store for the task "spend gold" when all shops are complete', async () => {
  const SPEND = '10115';
  const seen: string[] = [];
  for (const grow of [() => {}, () => finishAllContent(player)]) {
    await closeViewsAbove('MainCityView');
    grow();
    await BuildingProxy.re.sendBuildingInfoList();
    GetWayMgr.it.pushMediatorOfId(SPEND, 'TaskView');
    await driver.settle();
    seen.push(driver.views().at(-1)!);
  }
  expect(seen).toEqual(['IndustryMain', 'ShopExchangeView']);
});
