import { readdirSync, readFileSync } from 'node:fs';
import { afterAll, expect, it, vi } from 'vitest';
import { rowFiles } from '#assets/rowFiles';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, CmdPayType } from '#protocol/net';
import { Clock, DAY } from '../Clock';
import type { Player } from '../Player';
import { Client, post } from '../testing/Client';
import { runAllActivities, setStartLevel } from '../testing/past';
import { startWorld } from '../world';
import { DIAMONDS, type Goods, items, ownedCount, resolveGoods } from './goods';
import { products } from './products';
import { type Sale, sellerOf } from './sellers';

const KEY = 'nobody pays';
const LATER = 40 * DAY;
/** Age of the test world in days. Guild wars have begun by then, so their packs are on sale. */
const WORLD_AGE = 16;

/** Runs all activities at the same time, so that the packs of all activities are on sale. */
const restoreCalendar = runAllActivities(WORLD_AGE + 1);
const clock = new Clock(() => Date.UTC(2026, 5, 2, 4));
const world = await startWorld({ port: 0, clock, sandboxKey: KEY });
afterAll(() => {
  restoreCalendar();
  return world.close();
});
setStartLevel(world, 30);
world.store.data.openTime -= WORLD_AGE * DAY;
world.events.on('created', ({ record }) => {
  record.vipLevel = 8;
});

type Row = Readonly<Record<string, unknown>>;
const readJson = (file: string) => JSON.parse(readFileSync(file, 'utf8'));
const filesIn = (folder: string): string[] => readdirSync(folder).map((file) => `${folder}/${file}`);

/** Rows of all design tables that sell something for real money: they have a `productId` column. */
const packs: readonly Row[] = [
  ...rowFiles().flatMap(({ path }): Row[] => readJson(path)),
  ...filesIn('world/activities').flatMap((file): Row[] => Object.values(readJson(file).tables ?? {}).flat() as Row[]),
].filter((row) => Object.keys(row).some((column) => /^productId/i.test(column)));

interface Offer extends Sale {
  readonly row: Row;
}

/**
 * Orders to try for each pack and product; many of them are invalid. Sellers identify a pack by different columns of
 * its row, so each number in the row is tried as `param`.
 */
const offers: readonly Offer[] = [
  ...packs.flatMap((row) => {
    const [numbers, sold] = [false, true].map((isProduct) =>
      Object.entries(row)
        .filter(([column, value]) => typeof value === 'number' && /^productId/i.test(column) === isProduct)
        .map(([, value]) => value as number),
    );
    return sold!.flatMap((productId) => ['', ...numbers!].map((param) => ({ row, productId, param: `${param}` })));
  }),
  ...products.map(({ id }) => ({ row: {}, productId: id, param: '' })),
];

/** Items that a pack's table row promises to the buyer, without random rewards. */
function promisedItems({ reward, gift, mainReward }: Row) {
  const goods = resolveGoods(`${reward ?? gift ?? mainReward ?? ''}`.replaceAll(/\b2_\d+_\d+,?/g, ''));
  return goods.filter(({ id }) => items.get(id)?.type === CmdItemType.item);
}

/**
 * Whether the player got all items of a pack that matches the order. Several packs can match, because `param` is only
 * unique within a table.
 */
function hasPromisedItems(player: Player, sale: Sale, had: Readonly<Record<number, number>>): boolean {
  const came = ({ id, count }: Goods): boolean => ownedCount(player, id) - (had[id] ?? 0) >= count;
  return offers
    .filter(({ param, productId }) => param === sale.param && productId === sale.productId)
    .some(({ row }) => promisedItems(row).every(came));
}

/**
 * Puts packs on sale that the player must unlock: chooses the contents of selectable packs, and sends the request with
 * which the client unlocks limited packs.
 */
async function prepareOffers(client: Client): Promise<void> {
  const { infos } = await client.send(CmdCode.SelectShopInfo, { activityId: '' });
  const candidates = readJson('world/activities/chosenPacks.json').tables.selectShopItemRef as Row[];
  for (const { refId } of infos) {
    const pack = packs.find((row) => row.selectReward1 && row.refId === refId)!;
    const picks = [1, 2, 3].flatMap((grade) =>
      candidates
        .filter(({ shopId, order }) => shopId === refId && order === grade)
        .slice(0, pack[`selectReward${grade}`] as number),
    );
    const chosen = picks.map((pick, index) => ({ index, shopItemRefId: pick.refId as number }));
    await client.send(CmdCode.SelectShopConfirm, { activityId: '', refId, items: chosen });
  }
  await client.send(CmdCode.LimitGiftCheck, { refId: [1, 2, 3, 4] });
}

async function createBuyer(name: string) {
  const [client, player] = await Client.enter(world, name);
  await prepareOffers(client);
  const order = (payType: number, { param, productId }: Sale) =>
    client.send(CmdCode.GetGameOrderId, { payType, productId, payChannelId: 0, param });
  const pay = async (orderId: string, payAmount: number): Promise<number> => {
    const payment = { orderId, payAmount, serverId: player.record.serverId, playerId: player.id };
    const serverSign = Client.paymentSign(payment, KEY);
    return (await post(world, 'pay/sandbox.do', { ...payment, serverSign })).code;
  };
  return { player, order, pay };
}

/** Payment types whose goods are delivered in daily parts, not at once. */
const DAILY_DELIVERIES: readonly number[] = [CmdPayType.weeklyCard];

const sellers = Object.entries(CmdPayType).filter(([, type]) => typeof type === 'number' && sellerOf(type));

it.each(sellers)('delivers a paid order only once for the payment type %s', async (_, type) => {
  const payType = type as CmdPayType;
  const seller = sellerOf(payType)!;
  const { player, order, pay } = await createBuyer(`t${payType}`);
  const offer = offers.find((one) => seller.check(player, one))!;
  expect(offer, 'nothing is on sale').toBeDefined();
  const state = () => JSON.stringify([player.record.items, player.record.features]);
  const others = products.filter(({ id }) => !seller.check(player, { ...offer, productId: id }));
  const before = state();
  for (const { id } of others.slice(0, 3))
    await expect(order(payType, { ...offer, productId: id })).rejects.toBeDefined();
  expect(state() === before).toBe(true);

  // Count the deliveries of all sellers: players get each doubled diamond pack only once, and the seller of normal
  // packs delivers their further orders.
  const spies = sellers.map(([, one]) => vi.spyOn(sellerOf(one as CmdPayType)!, 'deliver').mockClear());
  const delivered = (): number => spies.reduce((sum, { mock }) => sum + mock.calls.length, 0);
  const { price } = products.find(({ id }) => id === offer.productId)!.payConfig;
  const had = { ...player.record.items };
  const orders = [await order(payType, offer), await order(payType, offer), await order(payType, offer)];
  const [first, second, late] = orders.map((one) => one.gameOrderId);
  expect(await pay(first!, price + 1)).toBe(404);
  expect(delivered()).toBe(0);
  expect([await pay(first!, price), await pay(first!, price)]).toEqual([200, 404]);
  expect(delivered()).toBe(1);
  expect(DAILY_DELIVERIES.includes(payType) || hasPromisedItems(player, offer, had)).toBe(true);

  // Pay the second order although the player already has the item, and the third after the item's sale has ended.
  for (const [one, after] of [
    [second, 0],
    [late, LATER],
  ] as const) {
    clock.leap(after);
    const then = JSON.stringify(player.record.items);
    expect(await pay(one!, price)).toBe(200);
    clock.leap(-after);
    expect(JSON.stringify(player.record.items) === then).toBe(DAILY_DELIVERIES.includes(payType));
  }
  expect(delivered()).toBe(3);
});

it('refunds a paid order in diamonds if an update has removed the item', async () => {
  const { player, order, pay } = await createBuyer('late');
  const seller = sellerOf(CmdPayType.LimitBenefitsActivityType)!;
  const offer = offers.find((one) => seller.check(player, one))!;
  const { price } = products.find(({ id }) => id === offer.productId)!.payConfig;
  const { gameOrderId } = await order(CmdPayType.LimitBenefitsActivityType, offer);
  vi.spyOn(seller, 'deliver').mockImplementationOnce(() => {
    throw new Error('broken');
  });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(await pay(gameOrderId, price).catch(() => 500)).not.toBe(200);
  const before = ownedCount(player, DIAMONDS);
  vi.spyOn(seller, 'find').mockReturnValueOnce(undefined);
  expect(await pay(gameOrderId, price)).toBe(200);
  expect(ownedCount(player, DIAMONDS) - before).toBe(price * 10);
});

it.each(sellers)('delivers all promised items for the payment type %s', async (_, type) => {
  const payType = type as CmdPayType;
  const bought = new Set<string>();
  // Some sellers offer different goods to each player, so try several players.
  for (let i = 0; bought.size === 0 && i < 9; i++) {
    const { player, order, pay } = await createBuyer(`all${payType}x${i}`);
    for (const offer of offers) {
      const name = `${offer.param} for ${offer.productId}`;
      if (bought.has(name) || !sellerOf(payType)!.check(player, offer)) continue;
      bought.add(name);
      const had = { ...player.record.items };
      const { gameOrderId } = await order(payType, offer);
      expect(await pay(gameOrderId, products.find(({ id }) => id === offer.productId)!.payConfig.price)).toBe(200);
      expect(DAILY_DELIVERIES.includes(payType) || hasPromisedItems(player, offer, had), name).toBe(true);
    }
  }
  expect(bought.size).toBeGreaterThan(0);
});
