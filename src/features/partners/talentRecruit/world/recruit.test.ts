import { expect, it, vi } from 'vitest';
import { playerLevelRef, poolRef, systemDescRef } from '#data/ref/tables/tables';
import { talentRef } from '#features/partners/talent/tables';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, WishTreeCostType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { talentOf, talentsOf } from '#world/kit/partners';
import { loadRows } from '#world/kit/tables';
import { startAtLevel } from '#world/testing/past';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { poolItemRef } from '../tables';

const [TICKET, POINTS, DIAMONDS, RENOWN, GENTLEMAN] = [200118, 100067, 100002, 100004, 202001];
const [TICKETS, BY_POINTS, SURE] = [5, 6, 506];
const { FreeSummon, OnceSummon, TenSummon } = WishTreeCostType;
const GOLDEN = [104, 107, 111, 115];

const levels = loadRows(playerLevelRef);
const game = setUpPlayer();

/** Raises the player to a level. At level 6, recruiting unlocks and the player receives ten tickets. */
function raiseToLevel(level: number): void {
  startAtLevel(game.player, level - 1);
  const { targetRenown } = levels.get(level - 1)!;
  grant(game.player, [{ id: RENOWN, count: targetRenown - ownedCount(game.player, RENOWN) }]);
}
const draw = (costType: WishTreeCostType, refId = TICKETS) => game.client.send(CmdCode.WishTree, { refId, costType });
const partnersOf = (reward: readonly { readonly itemRefId: number }[]): number[] =>
  reward.map(({ itemRefId }) => itemRefId).filter((id) => id < 1000);

it('pays for recruiting with tickets first, then with diamonds', async () => {
  const { player } = game;
  await expect(draw(FreeSummon)).rejects.toBeDefined();
  raiseToLevel(6);
  expect(ownedCount(player, TICKET)).toBe(10);
  expect((await draw(FreeSummon)).reward.length).toBe(2);
  await expect(draw(FreeSummon)).rejects.toBeDefined();
  await draw(OnceSummon);
  expect([ownedCount(player, TICKET), ownedCount(player, POINTS)]).toEqual([9, 20]);
  grant(player, [{ id: DIAMONDS, count: 100 }]);
  const before = ownedCount(player, DIAMONDS);
  const { reward, totalCount } = await draw(TenSummon);
  expect([ownedCount(player, TICKET), before - ownedCount(player, DIAMONDS), ownedCount(player, POINTS)]).toEqual([
    0, 50, 120,
  ]);
  // Partner 102 is a gift when a player recruits ten times at once for the first time.
  expect([reward.length, totalCount, partnersOf(reward).includes(102)]).toEqual([11, 12, true]);
  expect(talentOf(player, 102)).toBeDefined();
  await expect(draw(OnceSummon, BY_POINTS).then(({ reward: won }) => won.length)).resolves.toBe(1);
  expect(ownedCount(player, POINTS)).toBe(70);
});

it.each([0, 0.3, 0.6, 0.99])("recruits a new partner in the player's first draw (random value %d)", async (chance) => {
  raiseToLevel(6);
  const had = talentsOf(game.player).map(({ talentRefId }) => talentRefId);
  vi.spyOn(Math, 'random').mockReturnValue(chance);
  const came = partnersOf((await draw(FreeSummon)).reward);
  expect([came.length, had.includes(came[0]!)]).toEqual([1, false]);
});

it('guarantees a golden partner within 40 recruiting draws', async () => {
  const { player, client, clock } = game;
  vi.spyOn(Math, 'random').mockImplementation(createSeededRandom('recruit'));
  raiseToLevel(6);
  await expect(client.send(CmdCode.WishListChange, { items: [{ index: 0, refId: 111 }] })).rejects.toBeDefined();
  grant(player, [{ id: TICKET, count: 400 }]);
  for (let i = 0; i < 20; i++) await draw(OnceSummon);
  await client.send(CmdCode.WishListChange, { items: [{ index: 1, refId: 111 }] });
  let came = false;
  for (let since = 0, i = 0; i < 200; i++) {
    const { reward, times } = await draw(OnceSummon);
    const golden = partnersOf(reward).find((id) => GOLDEN.includes(id));
    const count = times.find(({ refId }) => refId === SURE)!.times;
    since = golden ? 0 : since + 1;
    if (golden || i > 40) expect(count).toBe(since);
    expect(count).toBeLessThan(40);
    came ||= golden === 111;
  }
  expect(came).toBe(true);
  const wishes = async () =>
    (await client.send(CmdCode.WishListInfo, {})).items.map(({ refId, status }) => [refId, status]);
  expect(await wishes()).toEqual([
    [0, 0],
    [111, 1],
  ]);
  clock.advance(DAY);
  expect(await wishes()).toEqual([
    [0, 0],
    [0, 0],
  ]);
});

it('removes the recruiting tasks after a week', async () => {
  const { player, client, clock } = game;
  raiseToLevel(12);
  const tasks = async () => (await client.send(CmdCode.TaskInfoList, { type: [CmdTaskType.talentType] })).taskInfo;
  expect((await tasks()).length).toBeGreaterThan(6);
  await expect(client.send(CmdCode.BigFourTalentExchange, { refId: 1 })).rejects.toBeDefined();
  grant(player, [{ id: GENTLEMAN, count: 12 }]);
  await client.send(CmdCode.BigFourTalentExchange, { refId: 1 });
  expect([ownedCount(player, GENTLEMAN), talentOf(player, 104)?.level]).toEqual([2, 1]);
  clock.advance(8 * DAY);
  expect(await tasks()).toEqual([]);
});

it.each([
  [TICKETS, 158],
  [BY_POINTS, 159],
])('states the real winning chances of recruiting pool %i in the help text', (pool, desc) => {
  const colours = ['', '绿', '蓝', '紫', '金', '红'];
  const odds = new Map<string, number>();
  for (const { classRefId, itemRefId, weight } of loadRows(poolItemRef)) {
    if (loadRows(poolRef).get(classRefId)!.poolRefId !== pool) continue;
    const [{ id } = { id: 0 }] = resolveGoods(itemRefId);
    const isToken = id > 1000;
    const { order } = loadRows(talentRef).get(isToken ? id - 300_000 : id)!;
    const name = `${colours[order]}色伙伴${isToken ? '的信物' : ''}`;
    odds.set(name, (odds.get(name) ?? 0) + weight);
  }
  const told = loadRows(systemDescRef).get(desc)!.desc;
  const lines = told.split('<br/>').filter((line) => line.endsWith('%'));
  expect(new Set(lines)).toEqual(new Set([...odds].map(([name, weight]) => `${name} ${weight / 100}%`)));
});
