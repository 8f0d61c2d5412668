import { serverName } from '#features/contests/rank/serverName';
import type { ListedPlayer } from '#kit/cell/PersonRow';
import { type CmdInvestPlayerVO, CmdPlayerPersonalityType } from '#protocol/net';

const { avatar, avatarFrame } = CmdPlayerPersonalityType;

export const avatarParts = (player: CmdInvestPlayerVO) => [
  { type: avatar, refId: player.avatar },
  { type: avatarFrame, refId: player.avatarFrame },
];

/** Converts a player of the guild war to the data that the list row `PersonRow` shows. */
export const toListedPlayer = (player: CmdInvestPlayerVO): ListedPlayer => ({
  playerId: player.playerId,
  serverId: player.serverId,
  name: player.playerName,
  personality: avatarParts(player),
  vipLevel: player.vipLevel,
  title: serverName(player.serverId),
  state: player.guildName,
});
