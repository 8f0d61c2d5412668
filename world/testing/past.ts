import { playerLevelRef } from '#data/ref/tables/tables';
import { CmdItemType, CmdMemberType } from '#protocol/net';
import { Clock, DAY, MONDAY, nextOf } from '../Clock';
import { calendar } from '../kit/calendar';
import { giveFlowers } from '../kit/friendFlowers';
import { addApplication, befriend } from '../kit/friends';
import { items, MONEY, RENOWN } from '../kit/goods';
import { addGuildMember, appoint, guildsOf } from '../kit/guilds';
import { botsOf } from '../kit/people';
import { loadRows } from '../kit/tables';
import type { Player } from '../Player';
import { startWorld, type World, type WorldOptions } from '../world';

const LAST_LEVEL = 30;
const LAST_GRADE = 6;
const LAST_VIP = 8;
/** Enough to buy, use and combine everything many times. */
const MUCH = 500;
const MUCH_MONEY = 80_000_000;
/** Prices in money follow what her street earns. */
const DAYS_OF_INCOME = 80_000_000_000;
const FRIENDS = 5;
const TULIP = 200128;
const NOON = Date.UTC(2026, 5, 1, 4);

const levels = loadRows(playerLevelRef);

/** What somebody has who played up to a level. The world has to say it before the player's first answer. */
export function givePast(player: Player, level: number): void {
  player.hasPast = true;
  player.record.level = level;
  player.record.identityRefId = Math.ceil((level * LAST_GRADE) / LAST_LEVEL);
  player.record.items[RENOWN] = levels.get(level - 1)?.targetRenown ?? 0;
  // Else her shops would count as the first main task, whose reward is handed to her whenever she comes back.
  player.record.features.tasks = { progress: { 1: 0 }, claimed: {} };
}

/**
 * A world that opens at noon on the same Monday, whenever a test runs: neighbours do other things on another date, and
 * a day may end at any moment.
 */
export function startTestWorld(options?: Partial<WorldOptions>): Promise<World> {
  let begun = 0;
  // To the millisecond: what happens by itself is thrown by when the world opened.
  const time = (): number => NOON - (begun ||= Date.now()) + Date.now();
  return startWorld({ port: 0, clock: new Clock(time), ...options });
}

/** Begins at noon on a Monday, so that days and weeks end at the same places of a test, whenever it runs. The world is `days` old. */
export function advanceToMondayNoon({ clock, store }: World, days = 0): void {
  const noon = nextOf(7 * DAY, clock.now(), MONDAY + DAY / 2);
  // Before the clock gets there: nothing may begin on the way.
  store.data.openTime = noon - days * DAY;
  clock.leap(noon - clock.now());
}

/** Lets new players begin on a level. */
export function setStartLevel(world: World, level: number): void {
  world.events.prependListener('created', (player) => givePast(player, level));
}

/** Lets new players begin where others end, with much of everything, among friends, and as an officer of a large guild. */
export function setRichStart(world: World): void {
  setStartLevel(world, LAST_LEVEL);
  world.events.on('created', (player) => {
    const [, guild] = guildsOf(player);
    addGuildMember(guild!, player);
    appoint(guild!, player, CmdMemberType.VICE_PRESIDENT);
  });
  world.events.on('created', (player) => {
    const [stranger, ...friends] = botsOf(player).slice(0, FRIENDS + 1);
    addApplication(stranger!, player);
    for (const [index, friend] of friends.entries()) {
      befriend(player, friend);
      giveFlowers(player, friend, TULIP, index + 1);
    }
  });
  world.events.on('created', ({ record }) => {
    record.vipLevel = LAST_VIP;
    for (const { refId, type } of items) {
      if (refId !== RENOWN && type !== CmdItemType.talentReward)
        record.items[refId] = type === CmdItemType.playerAttr ? MUCH_MONEY : MUCH;
    }
    record.items[MONEY] = DAYS_OF_INCOME;
  });
}

/** Everything on the calendar runs for a month, from a day of the world on. Gives what brings the true one back. */
export function runAllActivities(from = 1): () => void {
  const { lines } = calendar;
  calendar.lines = lines.map((line) => ({ ...line, from, runs: 30, every: 0 }));
  return () => {
    calendar.lines = lines;
  };
}

/** One activity comes only to those whose first week of recruiting has passed. */
export function endRecruitWeek({ record }: Player): void {
  record.features.recruitBoard = { isOver: true };
}
