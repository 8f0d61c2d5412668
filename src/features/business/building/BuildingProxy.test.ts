/*
 * Tests the shop state of `BuildingProxy` and `IndustryProxy` against a fake server and a small
 * set of reference tables. Before each test the mocks are reset, a new server is connected and the
 * proxies are registered again. Tests load shops with `setIndustryVO`, let the server answer or
 * broadcast, and then check the stored shops and the notifications collected in `told`.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { dataHooks } from '#data/hooks';
import { RefLoader } from '#data/ref/RefLoader';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eUP_AND_DOWN } from '#framework/enums/buildings';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { TimerManager } from '#framework/time/TimerManager';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { runIdleCallbacks } from '#framework/view/whenIdle';
import { CmdCode } from '#protocol/codes';
import { addAfterHandlers } from '#tests/driver/addAfterHandlers';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { afterShopMessages } from './after';
import { BuildingProxy } from './BuildingProxy';
import { IndustryProxy } from './IndustryProxy';

const [LOCKED, FOR_SALE, OPEN] = [0, 1, 2];
const MONEY = 100001;
const RENOWN = 100004;
const NOON = Date.UTC(2026, 5, 1, 12);

// Each table starts with its number of columns, followed by the column names and then the values
// row by row. `BuildingRef` thus holds building 1 with type 2 and building 9 with type 1.
RefLoader.it.put({
  BuildingRef: [2, 'refId', 'type', 1, 2, 9, 1],
  IndustryLevelRef: [3, 'refId', 'baseValue', 'buffMultiple', 4, 100, 0, 5, 200, 0.5],
  WorkerPriceRef: [2, 'refId', 'b1', 10, '1_10'],
  PlayerIdentityRef: [2, 'identityRefId', 'effect', 1, 0],
  BuildingFurnitureSlotRef: [2, 'refId', 'buildingRefId', 101, 1],
  BuildingFurnitureRef: [3, 'refId', 'slotId', 'attr', 1011, 101, 20, 1012, 101, 50, 1013, 101, 90],
  BuildingFlowerConfigRef: [2, 'buildingId', 'recLimit', 1, 2],
  BuildingFlowerRef: [3, 'itemRefId', 'addEffect', 'duration', 31, '1_300', 60, 32, '1_800', 60],
  ItemRef: [2, 'refId', 'name', RENOWN, '名望'],
});

let server: FakeServer;
let top: string;
let told: Map<unknown, unknown>;

const shop = (refId: number, level: number, state = OPEN, more = {}) => ({
  baseInfo: { refId, level },
  state,
  ...more,
});
/**
 * Gives 0 for a locked position, -1 for an unlocked empty one, and otherwise the partner's id.
 */
const partners = (id: number): number[] =>
  BuildingProxy.re.getIndustryInfoVO(id)!.talentInfo.map(({ refId, unlock }) => (unlock ? refId : 0));

beforeEach(() => {
  vi.restoreAllMocks();
  told = new Map();
  server = connectFakeServer();
  // Reads `top` at call time, so a test can change the view halfway through.
  vi.spyOn(ViewMgr.it, 'getTop').mockImplementation(() => ({ mediatorName: top }) as never);
  // Keeps only the last body for each name. It also passes the notification on to the `after`
  // handlers, which the real method no longer does once it is replaced.
  vi.spyOn(AppFacade.it, 'sendNotification').mockImplementation((name: any, body?: any) => {
    told.set(name, body);
    AppFacade.it.after.tell(String(name), body);
  });
  addAfterHandlers(afterShopMessages);
  registerProxies([ExpireTimerProxy, BuildingProxy, IndustryProxy, TalentProxy, TaskProxy]);
});

it('unlocks a partner position when a shop levels up', async () => {
  const queue = vi.spyOn(DialogViewManager.ins(), 'push').mockReturnValue();
  const popup = vi.spyOn(dataHooks, 'showReward').mockReturnValue();
  const tip = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
  // At level 4 only the first position is open, and partner 7 holds it.
  BuildingProxy.re.setIndustryVO([shop(1, 4, OPEN, { talentInfo: [{ index: 0, refId: 7 }] })]);
  expect(partners(1)).toEqual([7, 0, 0, 0]);
  const reward = [
    { itemRefId: RENOWN, count: 50 },
    { itemRefId: MONEY, count: 100 },
  ];
  server.answer(CmdCode.BuildingLevelUp, { info: { refId: 1, level: 5 }, reward });
  await BuildingProxy.re.sendBuildingLevelUp(1);
  expect(partners(1)).toEqual([7, -1, 0, 0]);
  // Level 4 earns 100. Level 5 has a base of 200 and a multiple of 0.5, which fits 200 × 1.5 =
  // 300.
  expect(told.get(NotifyName.FIGHT_ATTR_CHANGE_TIP)).toEqual([100, 300]);
  expect(queue.mock.calls).toEqual([['BuildingExtensionSucDialog', [1, 4, 100]]]);
  // The renown in the reward appears as a tip, while the money goes to the reward popup.
  expect(tip.mock.calls).toEqual([['名望+50']]);
  expect(popup.mock.calls[0]![0].map(({ itemRefId }) => itemRefId)).toEqual([MONEY]);
});

it('removes a partner from the old position after the move to another shop', async () => {
  const two = [
    { index: 0, refId: 8 },
    { index: 1, refId: 7 },
  ];
  BuildingProxy.re.setIndustryVO([shop(2, 5, OPEN, { talentInfo: two }), shop(5, 5)]);
  // The answer mentions only shop 5, so the client itself has to empty the position in shop 2.
  server.answer(CmdCode.IndustryTalentOpera, { buildingRefId: 5, talentInfo: [{ index: 0, refId: 7 }] });
  await BuildingProxy.re.sendIndustryTalentOpera(5, { index: 0, refId: 7 }, eUP_AND_DOWN.up);
  expect([partners(2), partners(5)]).toEqual([
    [8, -1, 0, 0],
    [7, -1, 0, 0],
  ]);
});

it('announces only the latest shop for sale, after the player returns to the city', () => {
  const open = vi.spyOn(ViewMgr.it, 'push').mockReturnValue(undefined as never);
  BuildingProxy.re.setIndustryVO([shop(1, 5), shop(2, 0, LOCKED), shop(3, 0, LOCKED)]);
  top = 'BagView';
  // Shop 99 isn't among the player's shops, so its message must have no effect, although it comes
  // last.
  for (const buildingRefId of [2, 3, 99]) server.tell(CmdCode.IndustryInfoCanUnlockBc, { buildingRefId });
  runIdleCallbacks();
  expect(open).not.toHaveBeenCalled();
  top = 'MainCityView';
  // The second round would reveal a dialog that opens twice.
  for (let i = 0; i < 2; i++) runIdleCallbacks();
  expect(open.mock.calls).toEqual([['IndustryUnlockTips', 3]]);
  // Shop 2 gets no dialog of its own but is still marked as for sale.
  expect(BuildingProxy.re.getIndustryInfoVO(2)!.state).toBe(FOR_SALE);
});

// Each case gives a title, the shops, the call and the expected notification body. Only the first
// call passes on a source, so only its body is a pair. In the third case shops 1 and 3 both have
// room, and 3 wins as the highest id although it comes first in the list. In the last case shops 2
// and 3 share level 1, and the lower id wins.
it.each<[string, object[], () => void, unknown]>([
  [
    'the first one below the required level',
    [shop(1, 7), shop(2, 3)],
    () => BuildingProxy.re.openBuildingDetailByLevel(5),
    [2, ''],
  ],
  [
    'the one with the fewest workers',
    [shop(1, 2, OPEN, { workerNum: 10 }), shop(2, 1, OPEN, { workerNum: 4 }), shop(3, 0, FOR_SALE)],
    () => BuildingProxy.re.openBuildingDetailByLessWorker(),
    2,
  ],
  [
    'the last one with an empty partner position',
    [shop(3, 1), shop(1, 1), shop(4, 1, FOR_SALE)],
    () => BuildingProxy.re.openBuildingSend(),
    3,
  ],
  [
    'the one with the lowest level',
    [shop(1, 2), shop(2, 1), shop(3, 1), shop(4, 0, FOR_SALE), shop(5, 0, LOCKED)],
    () => BuildingProxy.re.openBuildingExtension(),
    2,
  ],
])('navigates to a shop: %s', (_, shops, lead, expected) => {
  BuildingProxy.re.setIndustryVO(shops);
  lead();
  expect(told.get(NotifyName.BUILDING_SHOW_BUILDING_DETAIL)).toEqual(expected);
});

it("raises a shop's income by its furniture and its most effective flowers", () => {
  // Fixes the clock, so that a flower sent 60 seconds before noon has used up its duration of 60.
  TimerManager.instance.syncTime(NOON);
  BuildingProxy.re.setIndustryVO([shop(1, 4)]);
  const furnitures = [
    { refId: 1011, activeTime: 1 },
    { refId: 1012, activeTime: 1 },
    { refId: 1013, activeTime: 0 },
  ];
  IndustryProxy.re.setInfo({ furnitures });
  // The base of 100 plus 20 and 50 from the active furniture. The third piece has `activeTime` 0,
  // so its 90 doesn't count.
  expect(FightUtil.getBuildingDollarProfit(1)).toBe(170);
  const flower = (playerId: number, flowerRefId: number, sendTime = NOON) =>
    server.tell(CmdCode.BuildingFlowerSendBc, {
      record: { playerId, playerName: 'bela', flowerRefId, sendTime, buildingId: 1 },
    });
  flower(1, 32);
  flower(1, 31);
  flower(2, 32, NOON - 60_000);
  // Player 1's second flower replaces the first, and player 2's has expired, which leaves 300.
  expect(IndustryProxy.re.getIndustryEffect(1)).toBe(300);
  flower(3, 31);
  flower(4, 32);
  // The flowers now give 300, 300 and 800. `recLimit` is 2, so only the best two count: 800 + 300
  // = 1100.
  expect(IndustryProxy.re.getIndustryEffect(1)).toBe(1100);
  // Income of 170 with a flower bonus of 11 %: 188.7, rounded down.
  expect(FightUtil.getBuildingDollarProfit(1)).toBe(188);
});
