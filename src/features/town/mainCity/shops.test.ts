import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { VipProxy } from '#features/payments/vip/VipProxy';
import { BuildingStarNewProxy } from '#features/theatre/buildingNewStar/BuildingStarNewProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Spot } from '#kit/cell/Spot';
import { CmdCode } from '#protocol/codes';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { MainShopView } from './view/MainShopView';

const { arena, guild, stall } = eOpenRefId;

let server: FakeServer;

const look = ({ imgPlate, imgClosed, lbClosed }: Spot) => [
  imgPlate.visible,
  imgPlate.gray,
  imgClosed.visible && lbClosed.text,
];
const row = (fnId: number) => FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)!;

beforeAll(async () => {
  await setUpViews();
  gameHooks.functionClosed = OpenMgr.checkOpen;
});
beforeEach(() => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  registerProxies([FuncOpenProxy, BuildingStarNewProxy, VipProxy]);
});

it('shows on the city map why a building is locked', async () => {
  const later = { type: 'targetLevel', target: 99 };
  vi.spyOn(FunctionOpenRefMgr.it, 'getFunctionOpenRefById').mockImplementation((id) => ({
    ...({ refId: Number(id), desc: '达到9级后开启' } as ReturnType<typeof row>),
    ...(id === stall && { showCondition: later }),
    ...(id === guild && { wxGameHide: 1 }),
  }));
  vi.spyOn(gameHooks, 'hideRecharge').mockReturnValue(true);
  const page = ViewMgr.it.push(MainShopView);
  await driver.settle();
  const { boxArena, boxStall, boxGuild } = (page ?? ViewMgr.it.getTop()!).ui as MainShopView['ui'];
  const closed = '达到9级后开启';
  expect([boxArena, boxStall, boxGuild].map(look)).toEqual([
    [true, true, closed],
    [true, false, closed],
    [false, true, false],
  ]);
  server.tell(CmdCode.FuncOpenBc, { openTime: [{ refId: arena, openTime: 1 }] });
  expect(look(boxArena)).toEqual([true, false, false]);
  server.tell(CmdCode.FuncCloseBc, { refId: [arena] });
  expect(look(boxArena)).toEqual([true, true, closed]);
  vi.restoreAllMocks();
});

it('opens the VIP dialog if a VIP level would unlock the tapped building', async () => {
  const early = { refId: arena, desc: '达到9级或三级贵宾后开启', vipOpen: 3 } as ReturnType<typeof row>;
  vi.spyOn(FunctionOpenRefMgr.it, 'getFunctionOpenRefById').mockReturnValue(early);
  ViewMgr.it.push(MainShopView);
  await driver.settle();
  (ViewMgr.it.getTop()!.ui as MainShopView['ui']).boxArena.event('click');
  await driver.until(() => driver.views().includes('VipDialog'));
  vi.restoreAllMocks();
});
