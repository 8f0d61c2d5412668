import { DAY } from '../Clock';
import type { Player } from '../Player';
import type { World } from '../world';
import { dice } from './chance';
import { type Guild, membersOf, playedGuilds, rememberGuild } from './guilds';
import { nextTurn } from './habits';

interface Duty {
  readonly name: string;
  readonly every: number;
  readonly act: (member: Player, guild: Guild, time: number, random: () => number) => void;
}

const duties: Duty[] = [];

/**
 * What each member who is not played does for her guild once in `every`, at a time of her own: builds, attacks, haggles.
 * Only where somebody is there to see it: guilds without a player just grow at midnight.
 */
export function duty(name: string, every: number, act: Duty['act']): void {
  duties.push({ name, every, act });
}

const lived = rememberGuild('life', () => ({ until: 0 }));

/** Lets guilds live until now, once for each, however many players are in it. They catch up on a day at most. */
export function liveInGuilds(world: World): void {
  const now = world.clock.now();
  for (const guild of playedGuilds(world)) {
    const own = lived(guild);
    const from = own.until === 0 ? now : Math.max(own.until, now - DAY);
    own.until = now;
    for (const { time, member, duty } of turnsIn(world, guild, from, now)) {
      // An earlier one may have ended her membership.
      if (!(member.id in guild.members)) continue;
      try {
        duty.act(member, guild, time, dice(world.store.data.openTime, duty.name, member.id, time));
      } catch (error) {
        console.error(`world: the members' "${duty.name}" failed`, error);
      }
      world.store.changed();
    }
  }
}

function turnsIn(world: World, guild: Guild, from: number, until: number) {
  const turns: { readonly time: number; readonly member: Player; readonly duty: Duty }[] = [];
  for (const member of membersOf(world, guild)) {
    if (!member.isNeighbour) continue;
    for (const duty of duties) {
      for (let time = nextTurn(duty, member, from); time <= until; time += duty.every) {
        turns.push({ time, member, duty });
      }
    }
  }
  return turns.sort((a, b) => a.time - b.time);
}
