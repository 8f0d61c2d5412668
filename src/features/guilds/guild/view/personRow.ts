import { identityName } from '#data/ref/tables/PlayerRefs';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import type { ListedPlayer } from '#kit/cell/PersonRow';
import type { CmdGuildMemberVO, CmdGuildPlayerVO } from '#protocol/net';
import { guildJobName } from '../GuildRoles';
import { GuildUtil } from '../GuildUtil';

/** Creates the list entry of a player: name, online state, VIP level, identity (social rank) and power. */
export function personRow(player: CmdGuildPlayerVO): ListedPlayer {
  const { playerId, nickname: name, playerPersonality: personality, vipLevel, identityRefId, power } = player;
  const rank = identityName(identityRefId);
  return {
    playerId,
    name,
    personality,
    presence: GuildUtil.onlineLabel(player),
    state: `VIP${vipLevel}  ${rank}  ${Language.guildWords.power} ${MathUtil.brief(longToNumber(power))}`,
  };
}

/** Creates the list entry of a guild member. Adds the job and the total contribution to the data of `personRow`. */
export function memberRow({ baseInfo, type, guildContribution }: CmdGuildMemberVO): ListedPlayer {
  const row = personRow(baseInfo!);
  const contribution = `${Language.guildWords.contribution} ${MathUtil.brief(longToNumber(guildContribution))}`;
  return { ...row, title: guildJobName(type), state: `${contribution}  ${row.state}` };
}
