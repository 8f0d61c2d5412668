import { identityName } from '#data/ref/tables/PlayerRefs';
import { serverName } from '#features/contests/rank/serverName';
import { createOwnEntry } from '#features/contests/rank/view/ranked';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import type { RankEntry } from '#kit/cell/RankRow';
import type { RankingRow } from '#kit/view/bindRankPage';
import { CmdPlayerPersonalityType, CmdSpokesmanPlayerInfo, type CmdSpokesmanRankInfo } from '#protocol/net';

export const wealthPointsOf = (row: CmdSpokesmanRankInfo | null): number => longToNumber(row?.score);
const points = (row: CmdSpokesmanRankInfo | null): string => `${Language.p250} ${MathUtil.brief(wealthPointsOf(row))}`;

/** Converts an entry of the wealth ranking to a list row. The row's subtitle contains the player's server. */
export function wealthRow(row: CmdSpokesmanRankInfo): RankingRow {
  const { playerInfo } = row;
  const { playerId, serverId, playerName, identityRefId, avatar, avatarFrame, vipLevel, clothingRefIds } =
    playerInfo ?? new CmdSpokesmanPlayerInfo();
  const identity = identityName(identityRefId);
  return {
    place: Math.max(0, row.rank),
    playerId,
    serverId,
    name: playerName,
    personality: [
      { type: CmdPlayerPersonalityType.avatar, refId: avatar },
      { type: CmdPlayerPersonalityType.avatarFrame, refId: avatarFrame },
    ],
    vipLevel,
    title: `${serverName(serverId)} ${identity}`,
    score: points(row),
    clothes: () => Promise.resolve(clothingRefIds),
  };
}

/** Creates the player's own row for the wealth ranking, even if the player has no points. */
export const ownWealthRow = (row: CmdSpokesmanRankInfo | null): RankEntry =>
  createOwnEntry(row?.rank ?? 0, points(row));
