import { expect, it, onTestFinished, vi } from 'vitest';
import { ItemUtils } from '#data/item/ItemUtils';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { stage } from '#engine/Stage';
import type { Image } from '#engine/ui/Image';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { driver } from './driver/headless';
import { startTestGame } from './driver/play';
import { returnToCity } from './driver/returnToCity';

await startTestGame();
const city = ViewMgr.it.getMediator('MainCityView')!.view as MainCityViewUI;

const money = (): number => ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.DOLLAR);

it("doesn't announce a shop for sale while the player is opening its purchase dialog", async () => {
  await driver.open('BuildingBuildlDialog', [1]);
  await driver.closeView('BuildingBuildlDialog');
  await driver.open('MainTaskDialogView');
  await driver.settle();
  driver.answer(CmdCode.IndustryInfoCanUnlockBc, { buildingRefId: 1 });
  await driver.tap('btnGO');
  await driver.settle();
  expect(driver.views()).toEqual(['MainCityView', 'BuildingBuildlDialog']);
  await returnToCity(driver);
});

it('opens the purchase dialog from the tip about a shop for sale', async () => {
  await driver.open('IndustryUnlockTips', 1);
  await driver.tap('btnGoto');
  await driver.settle();
  expect(driver.views()).toEqual(['MainCityView', 'BuildingBuildlDialog']);
  await returnToCity(driver);
});

it('shows the reward of a main task only after other views have closed', async () => {
  const task = { type: CmdTaskType.mainType, taskRefId: 1, state: TaskState.Achieved, progress: 1 };
  await driver.open('TaskView');
  driver.answer(CmdCode.TaskInfoList, { taskInfo: [task], activeRewardInfo: [] });
  await TaskProxy.re.requestLoginTaskInfo();
  ViewMgr.it.popByName('TaskView');
  ViewMgr.it.push('BagView');
  // Allow time for loading the reward dialog, which must not open above the bag.
  await driver.advance(3000);
  await driver.settle();
  expect(driver.views()).toEqual(['MainCityView', 'BagView']);
  await driver.closeView('BagView');
  await driver.sees('MainTaskDialogView');
  await TaskProxy.re.requestLoginTaskInfo();
  await returnToCity(driver);
});

it('explains why a tab is locked instead of opening it', async () => {
  const tips = vi.spyOn(UIHelper, 'showTips');
  await driver.tap('btnRencai');
  expect([tips.mock.calls, Global.curMainCityTab]).toEqual([[['达到3级后开启']], MainCityTab.mainShop]);
  driver.answer(CmdCode.FuncOpenBc, { openTime: [{ refId: 201, openTime: 1 }] });
  expect([city.vTabBtnComponent.btnHome.gray, city.vTabBtnComponent.btnRencai.gray]).toEqual([false, true]);
});

it('collapses the icon list at the left edge automatically and expands it on tap', async () => {
  const { dyFirstCharge } = eOpenRefId;
  const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(dyFirstCharge)!;
  const before = { ...row };
  onTestFinished(() => void Object.assign(row, before));
  Object.assign(row, { type: 1, mainPosition: 2, icon: 'redPacket' });
  driver.answer(CmdCode.FuncOpenBc, { openTime: [{ refId: dyFirstCharge, openTime: 1 }] });
  await driver.advance(6000);
  const { panelLeft } = city;
  const folded = panelLeft.x + panelLeft.width <= 0;
  await driver.tap('btnLeftListArrow');
  await driver.advance(500);
  expect([folded, panelLeft.x]).toEqual([true, 16]);
});

it('adds shop income to the displayed money between two server messages', async () => {
  const before = money();
  const shop = { baseInfo: { refId: 1, level: 1 }, workerNum: 0, state: eBUILDING_INDUSTRY_STATE.isUnlock };
  driver.answer(CmdCode.IndustryInfoBc, { industry: [shop] });
  const tick = money() - before;
  await driver.advance(10_500);
  // At 600 per minute, the client adds 50 at once, then 50 every five seconds: 150 after 10.5 seconds.
  expect([tick, money() - before]).toEqual([50, 150]);
  await driver.advance(3000);
  expect(await driver.text('viewRes2/lbCount')).toBe(`${money()}`);
});

it("loads the street's pictures as soon as its tab is pressed", async () => {
  await driver.tap('btnMainCity');
  const [ground] = ViewMgr.it.getMediator('MainHallView')!.ui.bgBox.children as Image[];
  expect(ground!.skin).toBe('');
  const { x, y } = await driver.place('btnMainShop');
  stage.pointer('down', x * stage.width, y * stage.height);
  expect(ground!.skin).toMatch(/maincity_bg/);
  stage.pointer('cancel', 0, 0);
});
