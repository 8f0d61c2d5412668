import { beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdVehicleRefinementAttrType } from '#protocol/net';
import { addVehicle, companions, vehicleOfPartner } from '#world/kit/companions';
import { grant, MONEY, ownedCount } from '#world/kit/goods';
import { addPartner, partnerAttributesOf, powerOf } from '#world/kit/partners';
import { botsOf } from '#world/kit/people';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import * as rules from '../VehicleRules';

const [LI, SHEN] = [101, 102];
const [BARROW, CART, CHAIR, CARRIAGE, BARGE] = [212011, 212012, 212013, 212021, 212043];
const [IRON, PART, DIAMONDS, INSCRIPTION, RENOWN] = [200009, 200010, 100002, 200158, 100004];
const TO_LEVEL_18 = 12_400;
const { OPE, ATK } = CmdVehicleRefinementAttrType;

const game = setUpPlayer();
const give = (id: number, count: number): void => void grant(game.player, [{ id, count }]);
const kinds = (): number[] => companions(game.player).vehicles.map(({ itemRefId }) => itemRefId!);
const carry = (uniqueId: number, talentRefId: number, operatorType = true) =>
  game.client.send(CmdCode.VehiclePutOnOrTakeOff, { talentRefId, uniqueId, operatorType });
const raise = (uniqueId: number, targetLevel: number) =>
  game.client.send(CmdCode.VehicleLevelUp, { uniqueId, targetLevel });

beforeEach(async () => {
  give(RENOWN, TO_LEVEL_18);
  await expect.poll(kinds).toEqual([CARRIAGE, BARROW]);
  addPartner(game.player, SHEN);
});

it("adds a vehicle's bonuses only to the partner who uses the vehicle", async () => {
  const { player, client } = game;
  const before = [...partnerAttributesOf(player, LI).values()].slice(0, 7);
  const idle = powerOf(player, LI);
  await carry(1, LI);
  expect(powerOf(player, LI) - idle).toBe(180);
  give(IRON, 400);
  // The request asks for level 500, but the vehicle only reaches its maximum level, 60.
  expect((await raise(1, 500)).level).toBe(60);
  expect(ownedCount(player, IRON)).toBe(10);
  await expect(raise(1, 61)).rejects.toBeDefined();
  const after = [...partnerAttributesOf(player, LI).values()].slice(0, 7);
  expect(after.map((value, i) => value - before[i]!)).toEqual([5600, 56, 84, 560, 840, 0, 0]);
  await expect(client.send(CmdCode.VehicleReset, { uniqueId: 1 })).rejects.toBeDefined();

  await carry(2, LI);
  expect(vehicleOfPartner(player, LI)?.uniqueId).toBe(2);
  await Promise.all([carry(1, SHEN), carry(1, LI)]);
  expect([vehicleOfPartner(player, LI)?.uniqueId, vehicleOfPartner(player, SHEN)]).toEqual([1, undefined]);
  const { talentInfo } = await client.send(CmdCode.TalentList, {});
  expect(talentInfo.map(({ carUniqueId }) => Number(carUniqueId))).toEqual([1, 0]);

  await expect(carry(1, SHEN, false)).rejects.toBeDefined();
  await carry(1, LI, false);
  const { vehicleInfo, reward } = await client.send(CmdCode.VehicleReset, { uniqueId: 1 });
  expect([vehicleInfo?.level, reward, ownedCount(player, IRON)]).toMatchObject([
    0,
    [{ itemRefId: IRON, count: 390 }],
    400,
  ]);
  expect(powerOf(player, LI)).toBe(idle);
});

it("upgrades a vehicle as far as the player's iron lasts", async () => {
  give(IRON, 8);
  expect((await raise(1, 10)).level).toBe(6);
  await expect(raise(1, 10)).rejects.toBeDefined();
  await expect(raise(99, 1)).rejects.toBeDefined();
});

it('keeps the bonuses of locked attribute groups when a vehicle is refitted', async () => {
  const { player, client } = game;
  const id = { vehicleEquipmentUniqueId: 1 };
  const draw = (count: number) => client.send(CmdCode.VehicleRefinementRandom, { ...id, count });
  const lock = (type: number) => client.send(CmdCode.VehicleRefinementLock, { ...id, type, lock: true });
  await expect(draw(1)).rejects.toBeDefined();
  give(IRON, 400);
  give(PART, 14);
  await raise(1, 20);
  await expect(lock(OPE)).rejects.toBeDefined();
  const { temporary, refinementVO, count } = await draw(10);
  const sums = temporary.map((one) => one.refinementVO.reduce((sum, { value }) => sum + value, 0));
  expect([count, sums, refinementVO]).toEqual([10, [...sums].sort((a, b) => a - b), temporary[9]!.refinementVO]);
  const before = rules.power(CARRIAGE, companions(player).vehicles[0]);
  await client.send(CmdCode.VehicleRefinementConfirm, id);
  await expect(client.send(CmdCode.VehicleRefinementConfirm, id)).rejects.toBeDefined();
  expect(rules.power(CARRIAGE, companions(player).vehicles[0])).toBeGreaterThan(before);

  await lock(OPE);
  await lock(ATK);
  await expect(lock(CmdVehicleRefinementAttrType.HP)).rejects.toBeDefined();
  const diamonds = ownedCount(player, DIAMONDS);
  give(DIAMONDS, 65 - (diamonds % 30));
  const { temporary: locked } = await draw(10);
  // Each draw costs 1 part and 30 diamonds. The player has 4 parts, and diamonds for 2 draws or more.
  expect(locked.length).toBe(Math.min(4, Math.floor((diamonds + 65 - (diamonds % 30)) / 30)));
  const percentOf = (refit: typeof refinementVO, type: number) => refit.find(({ attr }) => attr === type)?.value;
  for (const one of locked) {
    for (const type of [OPE, ATK]) expect(percentOf(one.refinementVO, type)).toBe(percentOf(refinementVO, type));
  }
});

it('refunds the upgrades of vehicles that are used up to build better ones', async () => {
  const { player, client } = game;
  const build = (composeRefId: number, count: number) => client.send(CmdCode.VehicleCompose, { composeRefId, count });
  give(BARROW, 5);
  await expect(build(CART, 1)).rejects.toBeDefined();
  give(MONEY, 300_000_000);
  give(IRON, 3);
  await raise(2, 3);
  // Four of the six barrows are used up. The upgraded barrow isn't among them, since the weakest are used first.
  expect((await build(CART, 2)).vehicleInfo?.itemRefId).toBe(CART);
  expect([ownedCount(player, IRON), kinds().filter((kind) => kind === BARROW).length]).toEqual([0, 2]);
  await build(CART, 1);
  expect([ownedCount(player, IRON), kinds()]).toEqual([3, [CARRIAGE, CART, CART, CART]]);

  give(BARROW, 2);
  const money = ownedCount(player, MONEY);
  const { reward } = await client.send(CmdCode.VehicleQuickCompose, { composeRefId: [CHAIR, CART] });
  expect(reward).toMatchObject([{ itemRefId: CHAIR, count: 2 }]);
  expect(kinds()).toEqual([CARRIAGE, CHAIR, CHAIR]);
  expect(ownedCount(player, MONEY)).toBeLessThan(money);
  await expect(client.send(CmdCode.VehicleQuickCompose, { composeRefId: [CART] })).rejects.toBeDefined();
});

it("raises the partner's power with each inscription of the vehicle", async () => {
  const { player, client } = game;
  const barge = addVehicle(player, BARGE);
  barge.level = 40;
  const uniqueId = Number(barge.uniqueId);
  await carry(uniqueId, LI);
  const before = powerOf(player, LI);
  give(INSCRIPTION, 100);
  await client.send(CmdCode.VehicleInscriptionLevelUp, { uniqueId, vo: { partId: 1, refId: 40_102 } });
  expect(powerOf(player, LI)).toBeGreaterThan(before);
});

it("activates a vehicle's next echo stage once all inscriptions are upgraded", async () => {
  const { player, client } = game;
  const barge = addVehicle(player, BARGE);
  const uniqueId = Number(barge.uniqueId);
  const carve = (partId: number, refId: number) =>
    client.send(CmdCode.VehicleInscriptionLevelUp, { uniqueId, vo: { partId, refId } });
  const echo = () => client.send(CmdCode.VehicleInscriptionEffectLevelUp, { uniqueId });
  give(INSCRIPTION, 100);
  await expect(carve(1, 40_102)).rejects.toBeDefined();
  barge.level = 40;
  await expect(carve(1, 40_103)).rejects.toBeDefined();
  for (const part of [1, 2, 3, 4]) {
    await expect(echo()).rejects.toBeDefined();
    for (let step = 2; step <= 6; step++) await carve(part, 40_000 + 100 * part + step);
  }
  expect((await echo()).inscriptionEffectLevel).toBe(1);
  await expect(echo()).rejects.toBeDefined();
  expect(ownedCount(player, INSCRIPTION)).toBe(0);
  await client.send(CmdCode.VehicleReset, { uniqueId });
  expect([ownedCount(player, INSCRIPTION), rules.power(BARGE, barge)]).toEqual([100, 378]);
});

it("shows the vehicles and pets of a bot's partners", async () => {
  const rich = botsOf(game.player).find(({ record }) => record.level >= 23)!;
  const { talent } = await game.client.send(CmdCode.OtherBattleTalent, { playerId: rich.id });
  expect(talent.every(({ vehicle, pet }) => vehicle!.itemRefId > 212000 && pet!.itemRefId > 212070)).toBe(true);
  const { level } = companions(rich).vehicles[0]!;
  const first = talent[0]!;
  expect(first.vehicle?.level).toBe(level);
});
