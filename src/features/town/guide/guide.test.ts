import { expect, it, vi } from 'vitest';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { EGuideTrigger } from './enums';
import { GuideGroupVO } from './GuideGroupVO';
import { GuideMgr } from './GuideMgr';
import { GuideNavigator } from './GuideNavigator';
import { GuideNewRefMgr } from './GuideRefs';
import { GuideVO } from './GuideVO';

const TASK_DUE = 201;
const TASK_SHOWN = 302;

await startTestGame();

it('opens the view of a guide step only after other views have stopped moving', async () => {
  const way = new GuideNavigator();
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

it('points to the close button if a guide step needs another view', async () => {
  const way = new GuideNavigator();
  way.begin(GuideVO.create(GuideNewRefMgr.it.getRef(TASK_DUE)!));
  await driver.open('MainlineChapterView');
  way.find();
  await driver.advance(1000);
  expect(way.find()?.$varName).toBe('btnClose');
});

it('starts a group when the player has passed its story level, not on entering the level', async () => {
  const start = vi.spyOn(GuideMgr.it, 'triggerAndStart').mockImplementation(() => {});
  const [LEVEL, NEXT_LEVEL] = [102, 103];
  const step = GuideVO.create({
    ...GuideNewRefMgr.it.getRef(TASK_SHOWN)!,
    triggerType: EGuideTrigger.StroyWin,
    triggerId: LEVEL,
  });
  const groups = vi.spyOn(GuideNewRefMgr.it, 'getGroup').mockReturnValue(GuideGroupVO.create(step.getGroupId()));
  step.init();
  await driver.open('MainlineMapView');
  expect([MainlineProxy.re.getCurrentRefId(), start.mock.calls.length]).toEqual([LEVEL, 0]);
  const position = vi.spyOn(MainlineProxy.re, 'getCurrentRefId').mockReturnValue(NEXT_LEVEL);
  await MainlineProxy.re.requestSceneInfo();
  expect(start).toHaveBeenCalled();
  for (const spy of [position, start, groups]) spy.mockRestore();
  step.getTrigger()!.clear();
  await driver.closeView('MainlineMapView');
});

it("forwards a tap on the guide's overlay to the control below", async () => {
  const FIRST_GOODS = 77;
  const overlay = GuideMgr.openOverlay();
  const step = GuideVO.create({ ...GuideNewRefMgr.it.getRef(TASK_SHOWN)!, uiId: FIRST_GOODS });
  step.init();
  await driver.open('ShopExchangeView');
  overlay.play(step);
  await driver.tap('guideTap');
  await driver.sees('ShopConfirmBuySingleView');
  // Remove the step from the overlay, so that it doesn't guide the player in later tests.
  overlay.play(null);
});
