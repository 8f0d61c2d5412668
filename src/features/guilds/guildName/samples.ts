import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { GuildNameProxy } from './GuildNameProxy';

async function beMember(): Promise<void> {
  if (!GuildProxy.re.isMember) await GuildProxy.re.sendGuildApplyReqMsg(0);
  await GuildNameProxy.re.sendDyGuildNameInfo();
}

export const sampleViewArguments = { 'GuildNameView:outside': () => undefined, GuildNameView: beMember };
