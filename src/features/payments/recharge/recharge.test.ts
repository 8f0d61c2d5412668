import { beforeEach, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { Http } from '#framework/net/Http';
import { NetRefusal } from '#framework/net/NetRefusal';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { ORDER_PAUSE_MS, RechargeProxy } from './RechargeProxy';

const PACK = { product: 1006, payType: CmdPayType.LimitGift, refId: 3 };
const tips = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
const listed = vi.spyOn(Http, 'post');
const pay = vi.fn();
let server: FakeServer;

const order = () => RechargeProxy.re.order(PACK);
/**
 * Creates a product as the payment service lists it. The numbers are text, because some services send them like this.
 */
const listing = (rechargeId: number) => {
  const payConfig = JSON.stringify({ rechargeId: `${rechargeId}`, price: '6', vipExp: '60' });
  return { id: 1, payType: 0, name: '', remark: '', exchangeRate: 10, payConfig };
};

beforeEach(async () => {
  vi.clearAllMocks();
  SdkPlatform.instance = { recharge: pay } as Partial<SdkPlatform> as SdkPlatform;
  server = connectFakeServer();
  registerProxies([RechargeProxy]);
  server.answer(CmdCode.GetGameOrderId, { gameOrderId: 'a' });
  listed.mockResolvedValue([listing(PACK.product)]);
  await RechargeProxy.re.requestRechargeProducts();
});

it('accepts the same order again after its payment or after a pause', async () => {
  expect([await order(), await order()]).toEqual([true, false]);
  expect(tips.mock.calls).toEqual([[Language.orderUnderWay]]);
  server.tell(CmdCode.PaySuccess, { payChannelInfo: { key: `${PACK.product}`, payTimes: 1 } });
  expect([await order(), await order()]).toEqual([true, false]);
  clock.advance(ORDER_PAUSE_MS);
  expect(await order()).toBe(true);
  expect(pay).toHaveBeenCalledTimes(3);
  expect(pay.mock.calls[0]![0]).toMatchObject({ amount: 6 });
  const { payType, product: productId } = PACK;
  expect(server.askedFor(CmdCode.GetGameOrderId)[0]).toMatchObject({ payType, productId, param: '3' });
});

it('rejects a second order while the response to the first is pending', async () => {
  let answer = (): void => {};
  server.answer(CmdCode.GetGameOrderId, async () => {
    await new Promise<void>((done) => {
      answer = done;
    });
    return { gameOrderId: 'a' };
  });
  const first = order();
  clock.advance(ORDER_PAUSE_MS);
  expect(await order()).toBe(false);
  answer();
  expect(await first).toBe(true);
});

it('accepts a new order immediately after the server has refused one', async () => {
  server.answer(CmdCode.GetGameOrderId, () => {
    throw new NetRefusal(1, '现在不能购买');
  });
  await expect(order()).rejects.toBeInstanceOf(NetRefusal);
  server.answer(CmdCode.GetGameOrderId, { gameOrderId: 'b' });
  expect(await order()).toBe(true);
  expect(tips).not.toHaveBeenCalledWith(Language.orderUnderWay);
});

it.each([
  ['no products are loaded', PACK.product, () => RechargeProxy.re.clear()],
  ['the ordered product is missing', 1030, () => listed.mockResolvedValue([PACK.product, 1030].map(listing))],
])('loads the product list again if %s', async (_, product, happens) => {
  happens();
  const sale = { ...PACK, product };
  expect(await RechargeProxy.re.order(sale)).toBe(false);
  expect(tips.mock.calls).toEqual([[Language.p356]]);
  await vi.waitFor(() => expect(RechargeProxy.re.getRechargeVOByProductId(product)).toBeDefined());
  expect(await RechargeProxy.re.order(sale)).toBe(true);
});
