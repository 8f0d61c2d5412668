import { longToNumber } from '#framework/util/longToNumber';
import { type CmdGuildPlayerVO, type CmdPlayerPersonality, CmdPlayerPersonalityType } from '#protocol/net';
import { wornPersonalityId } from './PlayerData';

/** Friend as saved in the friend list. */
export interface FriendRecord {
  readonly playerId: number;
  readonly nickname: string;
  readonly level: number;
  readonly vipLevel: number;
  readonly identityId: number;
  readonly personality: readonly CmdPlayerPersonality[];
}

/** Public information about another player. */
export interface PlayerInfo extends FriendRecord {
  readonly avatarId: number;
  readonly isFriend: boolean;
  readonly fashionShowOpen: boolean;
  readonly lookInfo: CmdGuildPlayerVO['look'];
  readonly guildId?: number;
  readonly guildName?: string;
  readonly declaration?: string;
}

const avatarOf = (personality: readonly CmdPlayerPersonality[]): number =>
  wornPersonalityId(personality, CmdPlayerPersonalityType.avatar);

export const PlayerInfo = {
  parse: (player: CmdGuildPlayerVO): PlayerInfo => ({
    playerId: player.playerId,
    nickname: player.nickname,
    level: player.level,
    vipLevel: player.vipLevel,
    identityId: player.identityRefId,
    personality: player.playerPersonality,
    avatarId: avatarOf(player.playerPersonality),
    isFriend: player.friend,
    fashionShowOpen: player.fashionShowOpen,
    lookInfo: player.look,
    guildId: longToNumber(player.guildId),
    guildName: player.guildName,
    declaration: player.declaration,
  }),

  parseFriendInfo: ({ playerId, nickname, level, vipLevel, identityId, personality }: FriendRecord): PlayerInfo => ({
    playerId,
    nickname,
    level,
    vipLevel,
    identityId,
    personality,
    avatarId: avatarOf(personality),
    isFriend: true,
    fashionShowOpen: false,
    lookInfo: null,
  }),
};
