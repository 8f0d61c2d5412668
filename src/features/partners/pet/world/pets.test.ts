/*
 * Plays the pet feature through client commands and checks the replies together with the player's
 * goods, pets and power. The tests cover upgrades and their refund, the pet book, the lottery's
 * guarantee, and the progress of a player who does not pay. They rely on starting with a fresh
 * player: pet ids are expected to count up from 1, and the amounts are absolute.
 */
import { expect, it, vi } from 'vitest';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, WishTreeCostType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { companions } from '#world/kit/companions';
import { grant, ownedCount } from '#world/kit/goods';
import { addPartner, powerOf, recalculatePower, talentOf } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import * as rules from '../PetRules';

const LI = 101;
const [HEN, CAT, DOG] = [212071, 212073, 212074];
const [FOOD, STONE, TICKET, POINTS, RENOWN] = [200115, 200116, 200114, 212090, 100004];
const TO_LEVEL_23 = 16_900;

const game = setUpPlayer();
const give = (id: number, count: number): void => void grant(game.player, [{ id, count }]);
const all = () => companions(game.player).pets;
const wear = (uniqueId: number, operatorType = true) =>
  game.client.send(CmdCode.PetPutOnOrTakeOff, { talentRefId: LI, uniqueId, operatorType });

it('refunds all upgrades of a pet when the pet is reset', async () => {
  const { player, client } = game;
  addPartner(player, LI);
  const idle = powerOf(player, LI);
  expect(isFeatureOpen(player, eOpenRefId.pet)).toBe(false);
  // The four cats get the ids 1 to 4. Owning a pet is what opens the feature here.
  give(CAT, 4);
  expect(isFeatureOpen(player, eOpenRefId.pet)).toBe(true);
  await wear(1);
  give(FOOD, 70);
  expect((await client.send(CmdCode.PetLevelUp, { uniqueId: 1, targetLevel: 20 })).level).toBe(10);
  // Reaching level 10 used 65 of the 70 food, although the target was 20. The 1080 is the power
  // that the worn pet adds to its partner.
  expect([ownedCount(player, FOOD), powerOf(player, LI) - idle]).toEqual([5, 1080]);

  const inject = (count: number) => client.send(CmdCode.PetInject, { uniqueId: 1, count });
  await expect(inject(10)).rejects.toBeDefined();
  give(STONE, 40);
  await inject(10);
  // Only five of these ten injections are charged: after 15 in total, all attributes have reached their limit.
  expect((await inject(10)).injectionInfo).toMatchObject({ level: 0, cost: [{ itemRefId: STONE, count: 15 }] });
  expect([ownedCount(player, STONE), rules.injectableAttributes(all()[0]!)]).toEqual([25, []]);
  expect(powerOf(player, LI) - idle).toBe(1080 + 18 * 20);
  // With all attributes at their limit, a single injection raises the soul level instead. It
  // brings the total cost from 15 to 20 stones, and the higher limits make three attributes
  // injectable again.
  expect((await inject(1)).injectionInfo).toMatchObject({ level: 1, cost: [{ count: 20 }] });
  expect(rules.injectableAttributes(all()[0]!).length).toBe(3);

  const star = (uniqueId: number) => client.send(CmdCode.PetBreak, { uniqueId });
  // A star uses up another cat: the first one takes pet 2. After the second star, only pets 1 and
  // 4 are left.
  expect(await star(1)).toMatchObject({ breakLevel: 1, deletePets: [2] });
  await star(1);
  // Another cat without upgrades would be needed for the star, but the player has only this one.
  await expect(star(4)).rejects.toBeDefined();
  const reset = () => client.send(CmdCode.PetReset, { uniqueId: 1 });
  // A pet that a partner wears can be neither reset nor sold, so it is taken off first.
  await expect(reset()).rejects.toBeDefined();
  await expect(client.send(CmdCode.PetSale, { uniqueId: [1] })).rejects.toBeDefined();
  await wear(1, false);
  // Must be computed before the reset, which removes the upgrades that the refund is based on.
  const listed = rules.petRefund(all()[0]!);
  const { reward } = await reset();
  expect(reward.map(({ itemRefId, count }) => ({ id: itemRefId, count: Number(count) }))).toEqual(listed);
  // Everything spent comes back: 5 + 65 food, 20 + 20 stones, and the two cats used for stars.
  expect([ownedCount(player, FOOD), ownedCount(player, STONE), all().length]).toEqual([70, 40, 4]);
  expect(powerOf(player, LI)).toBe(idle);
});

it('activates a page of the pet book once the player has found all its pets', async () => {
  const { player, client } = game;
  addPartner(player, LI);
  give(HEN, 2);
  give(CAT, 1);
  // The hens are pets 1 and 2, the cat is pet 3. Naming pet 1 twice sells it once, so one hen
  // remains.
  expect((await client.send(CmdCode.PetSale, { uniqueId: [1, 1, 3] })).reward).toMatchObject([{ count: 30 }]);
  expect([ownedCount(player, FOOD), all().length]).toEqual([30, 1]);

  const gift = (refId: number) => client.send(CmdCode.PetGift, { refId });
  const page = () => client.send(CmdCode.PetActive, { refId: 2 });
  // The cat has been sold, but the gift depends on having found the kind, not on still owning one.
  await gift(CAT);
  await expect(gift(CAT)).rejects.toBeDefined();
  await expect(gift(DOG)).rejects.toBeDefined();
  await expect(page()).rejects.toBeDefined();
  give(DOG, 1);
  talentOf(player, LI)!.level = 100;
  // The level was set directly, so the power has to be recalculated before it is read. The later
  // rise then comes from the page alone.
  recalculatePower(player);
  const before = powerOf(player, LI);
  await page();
  expect(powerOf(player, LI)).toBeGreaterThan(before);
  await expect(page()).rejects.toBeDefined();
  const info = await client.send(CmdCode.PetInfo, {});
  expect([info.petRefIds, info.giftPetRefIds, info.bookRefIds]).toEqual([[HEN, CAT, DOG], [CAT], [2]]);
});

it('guarantees a golden pet within 30 eggs', async () => {
  const { player, client } = game;
  vi.spyOn(Math, 'random').mockImplementation(createSeededRandom('eggs'));
  const hatch = (costType: WishTreeCostType) => client.send(CmdCode.WishTree, { refId: 4, costType });
  await expect(hatch(WishTreeCostType.FreeSummon)).rejects.toBeDefined();
  give(RENOWN, TO_LEVEL_23);
  // The tickets arrive some time after the level rises, so the test waits for them.
  await expect.poll(() => ownedCount(player, TICKET)).toBe(10);
  await hatch(WishTreeCostType.FreeSummon);
  const { reward, times } = await hatch(WishTreeCostType.TenSummon);
  // The free egg costs no ticket, and the ten eggs use up all ten. The 110 points are for eleven
  // eggs.
  expect([reward.length, times.length, ownedCount(player, TICKET), ownedCount(player, POINTS)]).toEqual([
    11, 1, 0, 110,
  ]);
  expect(all().length).toBe(all().filter(({ itemRefId }) => itemRefId! > 212070).length);
  give(TICKET, 200);
  const isRare = ({ itemRefId }: { itemRefId: number }) => itemRefId === 212077 || itemRefId === 212078;
  let [missed, most] = [0, 0];
  // `missed` counts the eggs since the last golden pet, and `most` keeps the longest such run. The
  // eggs hatched before the loop are not counted.
  for (let i = 0; i < 200; i++) {
    missed = (await hatch(WishTreeCostType.OnceSummon)).reward.some(isRare) ? 0 : missed + 1;
    most = Math.max(most, missed);
  }
  // Exactly 29 misses means that the 30th egg was golden. The seeded random numbers keep this run
  // reproducible, and a lower figure would mean that the guarantee was never put to the test.
  expect(most).toBe(29);
});

it.each([0, 0.6, 0.99])('hatches a pet from the first egg when the random number is %d', async (chance) => {
  const { player, client } = game;
  give(RENOWN, TO_LEVEL_23);
  await expect.poll(() => ownedCount(player, TICKET)).toBe(10);
  // Mocked only after the player is set up, so the fixed number affects the draw and not the
  // preparation. The values cover the bottom, the middle and nearly the top of the range.
  vi.spyOn(Math, 'random').mockReturnValue(chance);
  await client.send(CmdCode.WishTree, { refId: 4, costType: WishTreeCostType.FreeSummon });
  expect(all()).toHaveLength(1);
});

it('lets players raise six pets to level 15 within a month without paying', async () => {
  const { player, client, clock } = game;
  vi.spyOn(Math, 'random').mockImplementation(createSeededRandom('month'));
  const [LINE_UP, DAYS_LEFT, SNACKS] = [6, 13, [31001, 31002]];
  give(RENOWN, TO_LEVEL_23);
  await expect.poll(() => ownedCount(player, TICKET)).toBe(10);
  // A refused purchase becomes null, which ends the buying loop below.
  const buy = (shopItemRefId: number) =>
    client.send(CmdCode.ShopPurchaseItem, { shopId: 31, shopItemRefId, count: 1 }).catch(() => null);
  // Treats a higher id as a better pet. `toSorted` leaves the player's own list unchanged.
  const best = () => all().toSorted((a, b) => b.itemRefId! - a.itemRefId!);
  const hatch = (costType: WishTreeCostType) => client.send(CmdCode.WishTree, { refId: 4, costType });
  for (let day = 0; day < DAYS_LEFT; day++) {
    await hatch(WishTreeCostType.FreeSummon);
    await client.send(CmdCode.TaskReward, { type: CmdTaskType.dailyType, taskRefId: 22002 });
    while (ownedCount(player, TICKET) > 0) await hatch(WishTreeCostType.OnceSummon);
    for (const snack of SNACKS) while (await buy(snack));
    // Moves to the next day, when another free egg and daily reward can be claimed.
    clock.leap(DAY);
  }
  const spare = best().slice(LINE_UP);
  // Selling comes before levelling because sold pets give food, which the upgrades need.
  await client.send(CmdCode.PetSale, { uniqueId: spare.map(({ uniqueId }) => Number(uniqueId)) });
  for (const { uniqueId } of best()) await client.send(CmdCode.PetLevelUp, { uniqueId: uniqueId!, targetLevel: 15 });
  // Checks the number of pets as well as their levels: fewer than six would give a shorter list.
  expect(best().map(({ level }) => level)).toEqual(Array(LINE_UP).fill(15));
});
