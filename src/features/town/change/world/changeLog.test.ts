/*
 * Plays through talent and building upgrades as a client and checks the gains that the server logs
 * for them. Gains are logged only after the request that caused them, so the log is polled rather
 * than read once. Expected amounts come from the player's power and income before and after the
 * upgrades, and leaps of the clock decide whether gains share an entry.
 */
import { expect, it } from 'vitest';
import { totalIncome } from '#features/business/building/world/buildings';
import { CmdCode } from '#protocol/codes';
import { CmdChangeLogType } from '#protocol/net';
import { MINUTE } from '#world/Clock';
import { grant, MONEY } from '#world/kit/goods';
import { powerOf } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const { MoneyType, PowerType } = CmdChangeLogType;
const [GOLD, RENOWN] = [100005, 100004];
const [LI, GOWNS] = [101, 1];

const game = setUpPlayer();
const log = async (type: CmdChangeLogType) =>
  (await game.client.send(CmdCode.ChangeLog, { type })).logs.map(({ refId, fields }) => ({ refId, fields }));

it('logs gains of power and income', async () => {
  const { client, player, world } = game;
  grant(player, [
    { id: RENOWN, count: 600 },
    { id: GOLD, count: 100_000 },
    { id: MONEY, count: 10 ** 9 },
  ]);
  // Wait until power is above 0, so that `before` isn't read too early.
  await expect.poll(() => powerOf(player)).toBeGreaterThan(0);
  const before = powerOf(player);
  await client.send(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel: 2 });
  await client.send(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel: 3 });
  // Both level-ups have the same cause and fall within a minute, so they make one entry with their
  // summed gain.
  await expect.poll(() => log(PowerType)).toEqual([{ refId: 1, fields: [`${LI}`, `${powerOf(player) - before}`] }]);
  // Two minutes exceed the one-minute limit for merging, so the next level-up starts a second
  // entry.
  world.clock.leap(2 * MINUTE);
  await client.send(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel: 4 });
  await expect.poll(async () => (await log(PowerType)).length).toBe(2);

  await client.send(CmdCode.UnlockIndustry, { buildingRefId: GOWNS });
  await client.send(CmdCode.IndustryRecruitment, { buildingRefId: GOWNS, count: 10 });
  world.clock.leap(2 * MINUTE);
  const income = totalIncome(player);
  await client.send(CmdCode.BuildingLevelUp, { buildingRefId: GOWNS });
  // Rounded down like the logged gain.
  const richer = Math.floor(totalIncome(player) - income);
  await expect
    .poll(async () => (await log(MoneyType)).at(-1))
    .toEqual({ refId: 3, fields: ['', `${GOWNS}`, '', `${richer}`] });
});
