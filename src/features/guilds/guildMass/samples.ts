import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { GuildMassProxy } from './GuildMassProxy';

/** Puts the player into a guild, and loads the guild's tasks. */
async function beMember(): Promise<void> {
  if (!GuildProxy.re.isMember) await GuildProxy.re.sendGuildApplyReqMsg(0);
  await GuildMassProxy.re.sendDyGuildMassTaskInfo();
}

export const sampleViewArguments = { 'GuildMassView:outside': () => undefined, GuildMassView: beMember };
