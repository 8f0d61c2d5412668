import { beforeEach, expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, type CmdItemVO, DynamicLotteryTimes, WishTreeCostType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { grant, items, ownedCount } from '#world/kit/goods';
import { startAtLevel } from '#world/testing/past';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const [COIN, LEAF, CARD, RING] = [200112, 100037, 200044, 207012];
const { OnceSummon, TenSummon } = WishTreeCostType;
const GOLDEN = 4;

const game = setUpPlayer();
beforeEach(() => {
  vi.spyOn(Math, 'random').mockImplementation(createSeededRandom('draws'));
  startAtLevel(game.player, 27);
});

interface Game {
  /** Item that pays for the draws. */
  readonly pays: number;
  readonly price: number;
  readonly times: 1 | 10;
  /** Number of draws within which a rare piece of clothing is guaranteed. */
  readonly within?: number;
  send(): Promise<{ readonly reward: readonly CmdItemVO[] }>;
}
const wishes = (refId: number, costType: WishTreeCostType) => () =>
  game.client.send(CmdCode.WishTree, { refId, costType });

const games: Readonly<Record<string, Game>> = {
  'the wish tree by day': { pays: COIN, price: 1, times: 10, within: 40, send: wishes(1, TenSummon) },
  'the wish tree by moonlight': { pays: LEAF, price: 10, times: 10, send: wishes(2, TenSummon) },
  'wish cards': { pays: CARD, price: 1, times: 1, within: 1, send: wishes(3, OnceSummon) },
  'the clothes lottery': {
    pays: RING,
    price: 1,
    times: 10,
    send: () => game.client.send(CmdCode.LimitLottery, { activityId: '', times: DynamicLotteryTimes.TEN_TIMES }),
  },
};

const isFine = (id: number): boolean => items.get(id)?.type === CmdItemType.clothing && items.get(id)!.order >= GOLDEN;

it.each(Object.entries(games))('grants every prize that the server reports in 1000 draws: %s', async (_, one) => {
  const { clock, player, world } = game;
  clock.leap(world.store.data.openTime + 40 * DAY - clock.now());
  grant(player, [{ id: one.pays, count: 1000 * one.price - ownedCount(player, one.pays) }]);
  const before = { ...player.record.items };
  const shown: Record<number, number> = {};
  let missed = 0;
  for (let drawn = 0; drawn < 1000; drawn += one.times) {
    const { reward } = await one.send();
    for (const { itemRefId: id, count } of reward) shown[id] = (shown[id] ?? 0) + Number(count);
    for (const { itemRefId: id } of reward.filter(({ itemRefId }) => itemRefId !== LEAF)) {
      missed = isFine(id) ? 0 : missed + 1;
      if (one.within) expect(missed).toBeLessThan(one.within);
    }
  }
  expect(ownedCount(player, one.pays)).toBe(0);
  const gained = Object.keys(shown).map((id) => [id, ownedCount(player, Number(id)) - (before[Number(id)] ?? 0)]);
  expect(Object.fromEntries(gained)).toEqual(shown);
});
