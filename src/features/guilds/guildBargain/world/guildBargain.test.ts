/*
 * Checks the simulated server's guild bargain through client requests: its rhythm, the bots'
 * haggling and the rules for buying. Time passes only when a test leaps the clock, and the bots'
 * cuts are caught up at the next request.
 */
import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY, HOUR } from '#world/Clock';
import { DIAMONDS } from '#world/kit/goods';
import { addGuildMember, guildsOnServer, removeGuildMember } from '#world/kit/guilds';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const SILK = 200068;

const running = async () => (await game.client.send(CmdCode.GuildBargainActivityInfo, {})).infos;
const haggle = (startTime: number | bigint) => game.client.send(CmdCode.GuildBargainActivity, { startTime });
const buy = (startTime: number | bigint) => game.client.send(CmdCode.GuildBargainActivityBuy, { startTime });
const sum = (cuts: readonly { count: number }[]): number => cuts.reduce((all, { count }) => all + count, 0);

it('holds a guild bargain every other day', async () => {
  addGuildMember(guildsOnServer(game.player)[0]!, game.player);
  const days: number[] = [];
  for (let day = 0; day < 4; day++) {
    days.push((await running()).length);
    game.clock.leap(DAY);
  }
  // One digit per day, 1 for a running bargain. Whether the first day has one depends on the
  // clock's starting day, so both 1010 and 0101 are right.
  expect(days.join('')).toMatch(/^(?:10){2}$|^(?:01){2}$/);
  while ((await running()).length === 0) game.clock.leap(HOUR);
  const [one] = await running();
  expect(one!.info.length).toBeLessThan(8);
  // Eight hours hold twelve intervals of 40 minutes, more than the eight bots need, so this also
  // checks that no ninth bot haggles.
  game.clock.leap(8 * HOUR);
  expect((await running())[0]!.info).toHaveLength(8);
});

it('lets each member buy only once, after haggling, at the reduced price', async () => {
  addGuildMember(guildsOnServer(game.player)[0]!, game.player);
  while ((await running()).length === 0) game.clock.leap(HOUR);
  const { startTime } = (await running())[0]!;
  game.player.record.items[DIAMONDS] = 1000;
  // Refused because the player hasn't haggled yet and the bargain isn't full.
  await expect(buy(startTime)).rejects.toBeDefined();
  const { info } = await haggle(startTime);
  await expect(haggle(startTime)).rejects.toBeDefined();
  await buy(startTime);
  // The price is 300 minus all cuts, so 1000 diamonds become 700 plus the cuts. `info` already
  // includes the player's own.
  expect([game.player.record.items[DIAMONDS], game.player.record.items[SILK]]).toEqual([700 + sum(info), 8]);
  await expect(buy(startTime)).rejects.toBeDefined();
  // The player can't buy again after joining another guild.
  removeGuildMember(guildsOnServer(game.player)[0]!, game.player);
  addGuildMember(guildsOnServer(game.player)[2]!, game.player);
  // Each guild keeps its own cuts, so haggling works again, while the purchase is remembered with
  // the player and stays refused.
  await haggle(startTime);
  await expect(buy(startTime)).rejects.toBeDefined();
});
