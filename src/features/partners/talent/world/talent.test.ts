import { expect, it } from 'vitest';
import { totalIncome } from '#features/business/building/world/buildings';
import { eUP_AND_DOWN } from '#framework/enums/buildings';
import { CmdCode } from '#protocol/codes';
import { CmdRankType, CmdTalentSkillType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { grant, ownedCount, RENOWN } from '#world/kit/goods';
import { addPartner, lineUpOf, partnerAttributeOf, powerOf, talentOf } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const LI = 101;
const GOLD = 100005;
const OPERATE = 1;
const SHOP = 1;
/** Number of the last point in the second star map. */
const LAST_POINT = 16;
/** Day after the server's opening on which the first contest begins that compares the growth of power. */
const POWER_CONTEST_DAY = 9;

const game = setUpPlayer();

/**
 * Raises the player to level 3, which brings the partner 阿梨. Also opens a shop with 15 workers and raises it to level
 * 3.
 */
async function begin(gold = 0): Promise<void> {
  const { player, client } = game;
  grant(player, [
    { id: 100001, count: 1e7 },
    { id: RENOWN, count: 145 },
  ]);
  await expect.poll(() => talentOf(player, LI)?.level).toBe(1);
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: SHOP });
  for (let i = 0; i < 2; i++) await client.send(CmdCode.BuildingLevelUp, { buildingRefId: SHOP });
  await client.send(CmdCode.IndustryRecruitment, { buildingRefId: SHOP, count: 15 });
  grant(player, [{ id: GOLD, count: gold }]);
}

it("refunds the gold that was spent on a partner's levels when the partner is reset", async () => {
  await begin(5000);
  const { player, client } = game;
  const { talentInfo } = await client.send(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel: 100 });
  expect([talentInfo!.level, Number(talentInfo!.power), partnerAttributeOf(player, LI, OPERATE)]).toEqual([
    30, 558, 542,
  ]);
  expect(ownedCount(player, GOLD)).toBe(5500 - 3828);
  await expect(client.send(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel: 31 })).rejects.toBeDefined();
  addPartner(player, 102);
  await client.send(CmdCode.TalentOnBattle, { talentRefId: 102, onBattle: true });
  await client.send(CmdCode.TalentOnBattle, { talentRefId: LI, onBattle: false });
  const { reward } = await client.send(CmdCode.TalentReset, { talentRefId: LI });
  expect(reward.map(({ itemRefId, count }) => [itemRefId, Number(count)])).toEqual([[GOLD, 3828]]);
  expect(talentOf(player, LI)!.level).toBe(1);
});

it('scores no power in a contest that a partner already had before a reset', async () => {
  await begin(10_000);
  const { client, clock, player, world } = game;
  const raise = (targetLevel: number) => client.send(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel });
  const score = async () => (await client.send(CmdCode.RankInfo, { type: CmdRankType.activityPower })).myRank?.myScore;
  world.store.data.openTime -= (POWER_CONTEST_DAY - 2) * DAY;
  addPartner(player, 102);
  await raise(25);
  await client.send(CmdCode.TalentOnBattle, { talentRefId: LI, onBattle: false });
  await client.send(CmdCode.TalentReset, { talentRefId: LI });
  clock.leap(DAY);
  await score();
  await raise(25);
  expect(Number(await score())).toBe(0);
  await raise(30);
  expect(Number(await score())).toBeGreaterThan(0);
});

it("raises a shop's income while a partner works there", async () => {
  await begin(5000);
  const { player, client } = game;
  await client.send(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel: 30 });
  expect(totalIncome(player)).toBe(2550);
  const work = (index: number, type = eUP_AND_DOWN.up) =>
    client.send(CmdCode.IndustryTalentOpera, { buildingRefId: SHOP, talentInfo: { index, refId: LI }, type });
  await expect(work(1)).rejects.toBeDefined();
  const { talentInfo } = await work(0);
  expect([talentInfo, totalIncome(player)]).toEqual([[expect.objectContaining({ index: 0, refId: LI })], 3155]);
  await work(0, eUP_AND_DOWN.down);
  expect(totalIncome(player)).toBe(2550);
});

it('adds new partners to the battle line-up until it is full', async () => {
  await begin();
  const { player, client } = game;
  for (const id of [102, 103, 104]) addPartner(player, id);
  const fight = (talentRefId: number, onBattle: boolean) =>
    client.send(CmdCode.TalentOnBattle, { talentRefId, onBattle });
  expect(lineUpOf(player).map(({ talentRefId }) => talentRefId)).toEqual([LI, 102, 103]);
  expect(powerOf(player)).toBeGreaterThan(powerOf(player, LI));
  await expect(fight(104, true)).rejects.toBeDefined();
  player.record.vipLevel = 3;
  await fight(104, true);
  for (const id of [102, 103, 104]) await fight(id, false);
  await expect(fight(LI, false)).rejects.toBeDefined();
});

it("charges the price for upgrades of a partner's stars and skills", async () => {
  await begin();
  const { player, client } = game;
  grant(player, [{ id: LI, count: 1 }]);
  expect(ownedCount(player, 300_101)).toBe(30);
  const before = powerOf(player, LI);
  const { talentInfo } = await client.send(CmdCode.TalentStarUp, { talentRefId: LI });
  expect([talentInfo!.starRefId, ownedCount(player, 300_101)]).toEqual([1, 26]);
  const skill = { talentRefId: LI, skillType: CmdTalentSkillType.battleSkill };
  await expect(client.send(CmdCode.TalentSkillLevelUp, skill)).rejects.toBeDefined();
  grant(player, [{ id: 200_069, count: 3 }]);
  expect((await client.send(CmdCode.TalentSkillLevelUp, skill)).level).toBe(2);
  expect(powerOf(player, LI)).toBeGreaterThanOrEqual(before + 50);
});

it.each([
  ['a blue partner', LI, 2],
  ['a partner who begins with the highest grade', 107, 4],
])('raises the qualification when the second star map is complete: %s', async (_, id, qualification) => {
  await begin();
  const { player, client } = game;
  addPartner(player, id);
  Object.assign(talentOf(player, id)!, { star: 3, proficiencyLevel: LAST_POINT - 1 });
  const light = () => client.send(CmdCode.TalentProficiencyLevelUp, { talentRefId: id });
  await expect(light()).rejects.toBeDefined();
  grant(player, [
    { id: 211_301, count: 10 },
    { id: 300_000 + id, count: 10 },
  ]);
  expect(await light()).toMatchObject({ proficiencyLevel: LAST_POINT, qualification });
  const { talentInfo } = await client.send(CmdCode.TalentList, {});
  expect(talentInfo.find(({ talentRefId }) => talentRefId === id)).toMatchObject({ qualification });
});

it('adds a partner when the player has collected all tokens', () => {
  const { player } = game;
  grant(player, [{ id: 300_105, count: 29 }]);
  expect(talentOf(player, 105)).toBeUndefined();
  grant(player, [{ id: 300_105, count: 3 }]);
  expect([talentOf(player, 105)?.level, ownedCount(player, 300_105)]).toEqual([1, 2]);
});
