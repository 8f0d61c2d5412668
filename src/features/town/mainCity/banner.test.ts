import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { pack } from '#data/ref/packedTable';
import { RefLoader } from '#data/ref/RefLoader';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';
import { setUpViews } from '#tests/driver/setUpViews';
import { MainCityRollingProxy } from './MainCityRollingProxy';
import { MainCityRollingWidget } from './view/item/MainCityRollingWidget';

const { RankActivity, kfRankActivity, Flop } = CmdEnumActivityType;
const NOW = 1_000_000;

const extJsons = JSON.stringify({ 'rankActivityRef.json': JSON.stringify([{ resources: 'spring' }]) });
const contest = (id: number, activityType: CmdEnumActivityType, closeTime: number, isOpen = true): DynamicActivityVO =>
  new DynamicActivityVO(new CmdDynamicActivityInfo({ activityId: `${id}`, activityType, closeTime, isOpen, extJsons }));

const now = vi.spyOn(TimerUtils, 'serverTime', 'get');
const told = vi.spyOn(AppFacade.it, 'sendNotification');

beforeAll(async () => {
  await setUpViews();
  RefLoader.it.put({ FunctionOpenRef: pack(['refId', 'getWayRefId'], [{ refId: 3615, getWayRefId: 77 }]) });
});
beforeEach(() => {
  now.mockReturnValue(NOW);
  registerProxies([DynamicActivityProxy, MainCityRollingProxy]);
  MainCityRollingProxy.re.clear();
  told.mockClear();
});

const shown = () => MainCityRollingProxy.re.rollingList.map(({ uuid }) => uuid);
const add = (...activities: DynamicActivityVO[]): void => {
  for (const activity of activities) EventCenter.event(DynamicActivityNames.ACTIVITY_ADD_UPDATE, activity);
};

it('has a banner page for each rank contest until the contest ends', () => {
  add(contest(9, RankActivity, NOW + 6000), contest(5, kfRankActivity, NOW + 6000), contest(7, RankActivity, NOW + 1));
  add(contest(1, Flop, 0));
  expect(shown()).toEqual(['7', '5', '9']);
  const [first, second] = MainCityRollingProxy.re.rollingList;
  expect([first!.imgSkin, first!.getWayRefId, first!.label]).toEqual(['bg/banner/spring.png', 77, 1]);
  expect([second!.imgSkin, second!.getWayRefId, second!.label]).toEqual(['', 0, 2]);
  EventCenter.event(DynamicActivityNames.ACTIVITY_REMOVE, contest(9, RankActivity, 0));
  told.mockClear();
  now.mockReturnValue(NOW + 1);
  clock.real.advance(5000);
  expect([shown(), told.mock.calls]).toEqual([['5'], [[NotifyName.MAIN_CITY_ROLLING]]]);
  add(contest(5, kfRankActivity, NOW + 6000, false));
  expect(shown()).toEqual([]);
});

it("turns the banner's pages every five seconds", () => {
  const banner = stage.addChild(new MainCityRollingWidget());
  const page = () => [banner.visible, banner.listSelect.visible, banner.listSelect.selectedIndex];
  const after = (ms: number) => {
    for (let i = 0; i < ms; i += 100) clock.step(100);
    return page();
  };
  add(contest(1, RankActivity, 0));
  banner.setRollingData = MainCityRollingProxy.re.rollingList;
  expect(after(6000)).toEqual([true, false, 0]);
  add(contest(2, RankActivity, 0));
  banner.setRollingData = MainCityRollingProxy.re.rollingList;
  expect([page(), after(5100)]).toEqual([
    [true, true, 0],
    [true, true, 1],
  ]);
  expect([after(1000), banner.listData.scrollBar.value]).toEqual([[true, true, 1], 258]);
  expect(after(5000)).toEqual([true, true, 0]);
  after(5000);
  banner.setRollingData = MainCityRollingProxy.re.rollingList;
  expect(page()).toEqual([true, true, 0]);
  banner.setRollingData = [];
  expect(page()[0]).toBe(false);
  banner.destroy();
});
