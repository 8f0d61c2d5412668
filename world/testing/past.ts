import { playerLevelRef } from '#data/ref/tables/tables';
import { CmdItemType, CmdMemberType } from '#protocol/net';
import { Clock, DAY, FIRST_MONDAY, nextOccurrence } from '../Clock';
import { calendar } from '../kit/calendar';
import { giveFlowers } from '../kit/friendFlowers';
import { addFriendApplication, befriend } from '../kit/friends';
import { items, MONEY, RENOWN } from '../kit/goods';
import { addGuildMember, guildsOnServer, setMemberJob } from '../kit/guilds';
import { botsOf } from '../kit/people';
import { loadRows } from '../kit/tables';
import type { Player } from '../Player';
import { startWorld, type World, type WorldOptions } from '../world';

const LAST_LEVEL = 30;
const LAST_GRADE = 6;
const LAST_VIP = 8;
/** Number of each item that a rich test player owns: enough to buy, use and combine everything many times. */
const ITEM_COUNT = 500;
const CURRENCY_AMOUNT = 80_000_000;
/**
 * Amount of `MONEY` that a rich test player owns. Prices in this currency grow with the income of the shops, so much
 * more is needed than of other currencies.
 */
const MONEY_AMOUNT = 80_000_000_000;
const FRIENDS = 5;
const TULIP = 200128;
const NOON = Date.UTC(2026, 5, 1, 4);

const levels = loadRows(playerLevelRef);

/** Starts a player at a higher level, with fitting progress. Call this right after creating the player. */
export function startAtLevel(player: Player, level: number): void {
  player.hasPast = true;
  player.record.level = level;
  player.record.identityRefId = Math.ceil((level * LAST_GRADE) / LAST_LEVEL);
  player.record.items[RENOWN] = levels.get(level - 1)?.targetRenown ?? 0;
  // Keep the first main task incomplete. Otherwise the player's shops would complete it at once, and the reward dialog
  // would cover the views under test.
  player.record.features.tasks = { progress: { 1: 0 }, claimed: {} };
}

/** Starts a world at noon on a fixed Monday, because tests mustn't depend on the real date. */
export function startTestWorld(options?: Partial<WorldOptions>): Promise<World> {
  let begun = 0;
  // Begin at exactly `NOON`: random events depend on the world's opening time in milliseconds.
  const time = (): number => {
    const now = Date.now();
    begun ||= now;
    return NOON + now - begun;
  };
  return startWorld({ port: 0, clock: new Clock(time), ...options });
}

/** Moves the clock to noon on the next Monday, and makes the world `days` days old at that time. */
export function advanceToMondayNoon({ clock, store }: World, days = 0): void {
  const noon = nextOccurrence(7 * DAY, clock.now(), FIRST_MONDAY + DAY / 2);
  // Set the opening time before the clock moves: otherwise activities could begin in between.
  store.data.openTime = noon - days * DAY;
  clock.leap(noon - clock.now());
}

/** Lets new players start at this level. */
export function setStartLevel(world: World, level: number): void {
  world.events.prependListener('created', (player) => startAtLevel(player, level));
}

/** Starts new players at the highest level, with many items, with friends, and as vice president of a guild. */
export function setRichStart(world: World): void {
  setStartLevel(world, LAST_LEVEL);
  world.events.on('created', (player) => {
    const [, guild] = guildsOnServer(player);
    addGuildMember(guild!, player);
    setMemberJob(guild!, player, CmdMemberType.VICE_PRESIDENT);
  });
  world.events.on('created', (player) => {
    const [stranger, ...friends] = botsOf(player).slice(0, FRIENDS + 1);
    addFriendApplication(stranger!, player);
    for (const [index, friend] of friends.entries()) {
      befriend(player, friend);
      giveFlowers(player, friend, TULIP, index + 1);
    }
  });
  world.events.on('created', ({ record }) => {
    record.vipLevel = LAST_VIP;
    for (const { refId, type } of items) {
      if (refId !== RENOWN && type !== CmdItemType.talentReward)
        record.items[refId] = type === CmdItemType.playerAttr ? CURRENCY_AMOUNT : ITEM_COUNT;
    }
    record.items[MONEY] = MONEY_AMOUNT;
  });
}

/** Runs all activities for 30 days from day `from` of the world. Returns a function that restores the calendar. */
export function runAllActivities(from = 1): () => void {
  const { lines } = calendar;
  calendar.lines = lines.map((line) => ({ ...line, from, runs: 30, every: 0 }));
  return () => {
    calendar.lines = lines;
  };
}

/** Ends the first week's recruiting tasks for a player, because partner task activities only begin after them. */
export function endRecruitWeek({ record }: Player): void {
  record.features.recruitBoard = { isOver: true };
}
