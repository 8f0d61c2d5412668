import type { Player } from '../Player';
import type { World } from '../world';
import { type Guild, guildHasPlayers, guildOf, guildsOnServer, playersInGuild } from './guilds';
import { botOnTurn } from './habits';
import { ALL_BOTS_PER_SERVER } from './people';
import { defineRepeatingEvent, type RepeatOptions } from './timeline';

/** Repeats an action for each guild, except guilds that consist only of bots. */
export function defineRepeatingGuildEvent(
  name: string,
  rhythm: RepeatOptions,
  act: (world: World, guild: Guild, random: () => number) => void,
): void {
  defineRepeatingEvent(name, rhythm, (elder, random) => {
    const { world } = elder;
    for (const guild of guildsOnServer(elder)) if (guildHasPlayers(world, guild)) act(world, guild, random);
  });
}

/** Defines an action that each bot of a guild with players does for the guild once per `every` milliseconds. */
export function defineGuildBotHabit(
  name: string,
  every: number,
  act: (member: Player, guild: Guild, players: readonly Player[], random: () => number) => void,
): void {
  defineRepeatingEvent(`duty ${name}`, { every: every / ALL_BOTS_PER_SERVER }, (elder, random) => {
    const member = botOnTurn(elder, name, every, ALL_BOTS_PER_SERVER);
    const guild = member && guildOf(member);
    const players = guild ? playersInGuild(member.world, guild) : [];
    if (guild && players.length > 0) act(member, guild, players, random);
  });
}
