import { expect, it, vi } from 'vitest';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { ERPIconType, RPIcon } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import type { MainCitySmallIconItemUI } from '#ui/mainCity/item/MainCitySmallIconItem';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { DAY } from '#world/Clock';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { getIconRPPath, type IconEntry } from './icons';

/**
 * `LAST_DAY` is the last day of the travelling merchant's visit, counted from Monday as 0. `MERCHANT` is the id of the
 * merchant's game feature.
 */
const [LAST_DAY, MERCHANT] = [3, 5062];

const { player, world } = await startTestGame((world) => {
  advanceToMondayNoon(world, LAST_DAY);
  setStartLevel(world, 15);
});
const city = ViewMgr.it.getMediator('MainCityView')!.view as MainCityViewUI;
const idsOf = ({ array }: { readonly array: readonly unknown[] }) => (array as IconEntry[]).map(({ row }) => row.refId);

it('hides most icons of the main city behind arrows at first', async () => {
  await returnToCity(driver);
  expect(city.listRight.length).toBeLessThan(6);
  expect(city.listLeft.length).toBeGreaterThan(6);
  expect([city.panelLeft.visible, city.listRightFunc.visible, city.imgVeil.visible]).toEqual([false, false, false]);
  await driver.tap('btnLeftListArrow');
  await driver.settle();
  expect([city.panelLeft.visible, city.imgVeil.visible]).toEqual([true, true]);
  await driver.tap('rightArrow');
  await driver.settle();
  expect(await driver.text('listRightFunc')).toContain('礼品码');
  expect([city.panelLeft.visible, city.imgVeil.visible]).toEqual([false, true]);
  await driver.tap('imgVeil');
  expect([city.listRightFunc.visible, city.imgVeil.visible]).toEqual([false, false]);
});

it('shows a "new" badge on the portrait if only a portrait frame is new', async () => {
  const shows = (kind: ERPIconType) => () =>
    city.viewHead.children.some((one) => one instanceof RPIcon && one.visible && one.type === kind);
  const { avatarFrame, designation } = CmdPlayerPersonalityType;
  const grade = vi.spyOn(RPMgr, 'isShow').mockReturnValue(false);
  await PlayerProxy.re.requestClickNewPlayerPersonality(designation);
  for (const [type, kind] of [
    [avatarFrame, ERPIconType.NewIcon],
    [designation, ERPIconType.Default],
  ] as const) {
    player.tell(CmdCode.NewPlayerPersonalityBc, { newPersonality: [{ type, newPersonality: [1] }] });
    await driver.until(shows(kind));
  }
  grade.mockRestore();
});

it('highlights the task icon each day until the player has tapped it', async () => {
  const icon = city.listRight.getCell(idsOf(city.listRight).indexOf(eOpenRefId.achieve)) as MainCitySmallIconItemUI;
  const shines = (): boolean => icon.boxEffect.numChildren > 0;
  const calls = vi.spyOn(RPMgr, 'isShow').mockReturnValue(false);
  await driver.until(shines);
  await driver.tap(`MainCitySmallIconItem${eOpenRefId.achieve}`);
  await driver.closeView('TaskView');
  await driver.until(() => !shines());
  calls.mockReturnValue(true);
  await driver.until(shines);
  calls.mockRestore();
});

it("opens an icon's view even if only the edge of the icon is tapped", async () => {
  const icon = city.listRight.getCell(idsOf(city.listRight).indexOf(eOpenRefId.achieve))!;
  const { x, y } = icon.localToGlobal({ x: 2, y: icon.height / 2 });
  stage.pointer('down', x, y);
  await driver.nextFrame();
  stage.pointer('up', x, y);
  await driver.sees('TaskView');
  await driver.closeView('TaskView');
});

it('shows the icon of the VIP service only to VIPs', async () => {
  const isOffered = () => idsOf(city.listRightFunc).includes(eOpenRefId.vipCustomer);
  expect(isOffered()).toBe(false);
  simulatePayment(player, 6);
  await driver.until(isOffered);
});

it('puts the icons of activities that end today before the other icons', async () => {
  expect(idsOf(city.listLeft)[0]).toBe(MERCHANT);
  world.clock.leap(DAY);
  AppFacade.it.tell(NotifyName.MAIN_CITY_UPDATE_ICON);
  await driver.until(() => idsOf(city.listLeft)[0] !== MERCHANT);
});

it("keeps the badges of other views when the main city's icons are updated", () => {
  const button = new Node();
  RPMgr.setNode(button, getIconRPPath(idsOf(city.listLeft)[0]!));
  AppFacade.it.tell(NotifyName.MAIN_CITY_UPDATE_ICON);
  expect(button.numChildren).toBe(1);
  button.destroy();
});

it("scrolls the icons at the left edge if they don't fit on the screen", () => {
  const { listLeft, panelLeft, btnLeftListArrow, boxBottom } = city;
  const [entry] = listLeft.array as IconEntry[];
  const { getFunctionOpenRefList } = FunctionOpenRefMgr.it;
  const more = Array.from({ length: 40 }, (_, i) => ({ ...entry!.row, refId: 90_000 + i }));
  vi.spyOn(FunctionOpenRefMgr.it, 'getFunctionOpenRefList').mockImplementation(() => [
    ...getFunctionOpenRefList.call(FunctionOpenRefMgr.it),
    ...more,
  ]);
  AppFacade.it.tell(NotifyName.MAIN_CITY_UPDATE_ICON);
  expect(listLeft.length).toBeGreaterThan(more.length);
  expect(panelLeft.y + panelLeft.height + btnLeftListArrow.height).toBeLessThan(boxBottom.y);
  expect(listLeft.scrollBar.max).toBeGreaterThan(0);
});

it('fits the icon columns on the screen even if there are many icons', async () => {
  const rows = FunctionOpenRefMgr.it.getFunctionOpenRefList().map((row, index) => ({
    ...row,
    type: 1,
    icon: row.icon || 'shop',
    mainPosition: index < 9 ? 3 : 1,
  }));
  vi.spyOn(FunctionOpenRefMgr.it, 'getFunctionOpenRefList').mockReturnValue(rows.slice(0, 25));
  vi.spyOn(gameHooks, 'functionClosed').mockReturnValue('');
  await driver.tap('btnMainCity');
  AppFacade.it.tell(NotifyName.MAIN_CITY_UPDATE_ICON);
  await driver.settle();
  const { boxIcons, listLeftFunc, listRight, viewTask } = city;
  const last = listLeftFunc.getCell(listLeftFunc.length - 1)!;
  expect([last.x + last.width <= listLeftFunc.width, last.y + last.height <= listLeftFunc.height]).toEqual([
    true,
    true,
  ]);
  expect(listRight.y + listRight.height).toBeLessThan(boxIcons.globalToLocal(viewTask.localToGlobal({ x: 0, y: 0 })).y);
  vi.restoreAllMocks();
});
