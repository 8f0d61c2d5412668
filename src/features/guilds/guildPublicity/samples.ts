import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { CmdPlayerGuildPublicityType } from '#protocol/net';
import { GuildPublicityProxy } from './GuildPublicityProxy';

async function beMember(): Promise<void> {
  if (!GuildProxy.re.isMember) await GuildProxy.re.sendGuildApplyReqMsg(0);
  await GuildPublicityProxy.re.sendGuildPublicityInfo();
}

export const sampleViewArguments = {
  GuildPublicityMainView: beMember,
  GuildPublicityCooView: beMember,
  'GuildPublicityMainView:doing': async () => {
    await beMember();
    if (!GuildPublicityProxy.re.isGuildPublicityTypeSingle())
      await GuildPublicityProxy.re.sendGuildPublicityTypeChoose(CmdPlayerGuildPublicityType.GuildPublicityType_Single);
  },
};
