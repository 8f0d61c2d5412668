import { expect, it, vi } from 'vitest';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { play } from '#tests/driver/play';
import { GuideNewRefMgr } from './GuideRefs';
import { GuideVO } from './GuideVO';
import { GuideWay } from './GuideWay';

const TASK_DUE = 201;
const TASK_SHOWN = 302;

await play();

it('leads her nowhere while a view is still on its way', async () => {
  const way = new GuideWay();
  way.begin(GuideVO.create(GuideNewRefMgr.it.getRef(TASK_SHOWN)!));
  const isMoving = vi.spyOn(ViewMgr.it, 'isMoving', 'get').mockReturnValue(true);
  const look = async (): Promise<readonly string[]> => {
    way.find();
    await driver.advance(1000);
    way.find();
    await driver.settle();
    return driver.views();
  };
  expect(await look()).toEqual(['MainCityView']);
  isMoving.mockRestore();
  expect(await look()).toEqual(['MainCityView', 'MainTaskDialogView']);
});

it('leads her out of the chapters when she is wanted in the city', async () => {
  const way = new GuideWay();
  way.begin(GuideVO.create(GuideNewRefMgr.it.getRef(TASK_DUE)!));
  await driver.open('MainlineChapterView');
  way.find();
  await driver.advance(1000);
  expect(way.find()?.$varName).toBe('btnClose');
});
