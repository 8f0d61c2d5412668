import { Hour } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import { CmdGuildPlayerVO, CmdMemberType } from '#protocol/net';
import { GuildProxy } from './GuildProxy';
import { Member } from './GuildRoles';

const member = (): Member =>
  new Member(
    CmdMemberType.ELITE,
    Object.assign(new CmdGuildPlayerVO(), {
      playerId: 7,
      nickname: sampleBots.names[0],
      vipLevel: 2,
      identityRefId: 3,
      power: 32_000,
      offlineTime: TimerUtils.serverTime - Hour,
    }),
    800,
  );

export const sampleViewArguments = {
  GuildDetailedInfoDialog: () => [GuildProxy.re.guildListInfoData?.guildInfos[0]?.guildId ?? 129_003, true],
  GuildSearchDialog: () => GuildProxy.re.sendGuildInfoListReqMsg('129000'),
  GuildAppointDialog: () => [member()],
};
