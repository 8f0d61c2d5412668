import type { Player } from '../Player';
import type { World } from '../world';
import { type Guild, guildOf, guildsOf, isPlayed, playersIn } from './guilds';
import { whoseTurn } from './habits';
import { PEOPLE } from './people';
import { type Rhythm, source } from './timeline';

/** Repeats an action for each guild that has players, not only bots. */
export function inGuilds(
  name: string,
  rhythm: Rhythm,
  act: (world: World, guild: Guild, random: () => number) => void,
): void {
  source(name, rhythm, (elder, random) => {
    const { world } = elder;
    for (const guild of guildsOf(elder)) if (isPlayed(world, guild)) act(world, guild, random);
  });
}

/**
 * Lets each bot that is in a guild act for it once in `every`, one after the other: build, attack, haggle. Only runs in
 * guilds that have `players`; all others just gain experience at midnight.
 */
export function duty(
  name: string,
  every: number,
  act: (member: Player, guild: Guild, players: readonly Player[], random: () => number) => void,
): void {
  source(`duty ${name}`, { every: every / PEOPLE }, (elder, random) => {
    const member = whoseTurn(elder, name, every, PEOPLE);
    const guild = member && guildOf(member);
    const players = guild ? playersIn(member.world, guild) : [];
    if (guild && players.length > 0) act(member, guild, players, random);
  });
}
