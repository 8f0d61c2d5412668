import { beforeEach, expect, it, vi } from 'vitest';
import { pack } from '#data/ref/packedTable';
import { RefLoader } from '#data/ref/RefLoader';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { registerProxies } from '#framework/facade/BaseProxy';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { WishTreeCostType } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { TalentRecruitProxy } from './TalentRecruitProxy';

const table = (rows: readonly Readonly<Record<string, unknown>>[]) => pack(Object.keys(rows[0]!), rows as never);
const [LI, YAN, POINTS, TOKEN] = [101, 102, 100067, 300101];
RefLoader.it.put({
  PoolInfoRef: table([
    { refId: 5, freeDuration: 3600, point: `1_${POINTS}_10` },
    { refId: 6, freeDuration: 9_999_999, point: '' },
  ]),
  PoolRef: table([{ classRefId: 506, poolRefId: 5, star: 4, specialTimes: 10 }]),
  ItemRef: table([
    { refId: LI, type: 29, order: 3 },
    { refId: YAN, type: 29, order: 4 },
    { refId: TOKEN, type: 2, order: 3 },
    { refId: POINTS, type: 3, order: 4 },
  ]),
});

const { TypeTicket, TypePoint } = TalentRecruitProxy;
const NOON = Date.UTC(2026, 5, 1, 4);
const HOUR = 3_600_000;
let server: FakeServer;

beforeEach(() => {
  vi.restoreAllMocks();
  vi.spyOn(TimerUtils, 'serverTime', 'get').mockReturnValue(NOON);
  server = connectFakeServer();
  registerProxies([TalentProxy, TalentRecruitProxy]);
});
const proxy = (): TalentRecruitProxy => TalentRecruitProxy.re;

it('offers free draws in the ticket pool, but not in the points pool', async () => {
  expect(proxy().hasFreeLottery()).toBe(false);
  server.answer(CmdCode.WishTreeInfo, ({ refId }) => ({
    refId,
    freeTime: NOON - 1,
    times: [{ refId: 506, times: 3 }],
  }));
  for (const type of [TypeTicket, TypePoint]) await proxy().requestLotteryInfo(type);
  expect([TypeTicket, TypePoint].map((type) => proxy().hasFreeLotteryByType(type))).toEqual([true, false]);
  expect(proxy().getDrawsToSure(TypeTicket)).toBe(8);
});

it('marks a partner as new only once, even if drawn twice', async () => {
  vi.spyOn(TalentProxy.re, 'getTalentRefIds').mockReturnValue([LI]);
  server.answer(CmdCode.WishTree, {
    refId: 5,
    costType: WishTreeCostType.TenSummon,
    reward: [TOKEN, LI, POINTS, YAN, YAN].map((itemRefId) => ({ itemRefId, count: 1 })),
  });
  const outcome = proxy().outcomeOf(await proxy().requestLottery(TypeTicket, WishTreeCostType.TenSummon));
  expect(outcome.fixed.map(({ itemRefId }) => itemRefId)).toEqual([POINTS]);
  const won = outcome.won.map(({ itemRefId }) => itemRefId);
  expect(won).toEqual([YAN, YAN, LI, TOKEN]);
  expect(won.slice(0, 3).map((id) => proxy().isNewTalent(id))).toEqual([true, false, false]);
});

it('keeps a fulfilled wish on the wish list until the next day', async () => {
  const isOpen = vi.spyOn(OpenMgr, 'checkOpenId').mockReturnValue(true);
  expect(proxy().isSetAllWishList()).toBe(true);
  server.answer(CmdCode.WishListInfo, {
    items: [
      { index: 0, refId: LI, status: 1, time: NOON - HOUR },
      { index: 1, refId: YAN, status: 1, time: NOON - 24 * HOUR },
    ],
  });
  await proxy().requestWishListInfo();
  expect([proxy().getWishIds(), proxy().isRecruited(LI), proxy().isRecruited(YAN)]).toEqual([[LI, 0], true, false]);
  expect(proxy().isSetAllWishList()).toBe(false);
  vi.spyOn(TimerUtils, 'serverTime', 'get').mockReturnValue(NOON + 12 * HOUR);
  expect([proxy().getWishIds(), proxy().isRecruited(LI)]).toEqual([[0, 0], false]);
  isOpen.mockReturnValue(false);
  expect(proxy().isSetAllWishList()).toBe(true);
});
