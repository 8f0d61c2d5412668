import type { Player } from '../Player';
import type { World } from '../world';
import { type Guild, guildOf, guildsOnServer, hasPlayers, playersIn } from './guilds';
import { whoseTurn } from './habits';
import { ALL_BOTS_PER_SERVER } from './people';
import { type RepeatOptions, source } from './timeline';

/** Repeats an action for each guild that has players, not only bots. */
export function defineGuildRoutine(
  name: string,
  rhythm: RepeatOptions,
  act: (world: World, guild: Guild, random: () => number) => void,
): void {
  source(name, rhythm, (elder, random) => {
    const { world } = elder;
    for (const guild of guildsOnServer(elder)) if (hasPlayers(world, guild)) act(world, guild, random);
  });
}

/**
 * Lets each bot that is in a guild act for it once in `every`, one after the other: build, attack, haggle. Only runs in
 * guilds that have `players`; all others just gain experience at midnight.
 */
export function defineGuildDuty(
  name: string,
  every: number,
  act: (member: Player, guild: Guild, players: readonly Player[], random: () => number) => void,
): void {
  source(`duty ${name}`, { every: every / ALL_BOTS_PER_SERVER }, (elder, random) => {
    const member = whoseTurn(elder, name, every, ALL_BOTS_PER_SERVER);
    const guild = member && guildOf(member);
    const players = guild ? playersIn(member.world, guild) : [];
    if (guild && players.length > 0) act(member, guild, players, random);
  });
}
