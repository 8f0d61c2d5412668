import { bandOf } from '#features/rankContest/ContestRules';
import type { Body } from '#protocol/message';
import type { CmdMyRankDataInfo, CmdRankDataInfo, CmdRankType } from '#protocol/net';
import type { Player } from '../Player';
import { type Goods, goodsOf } from './goods';
import { cardOf, everybody } from './people';

/** What the places from the first to the last one of `rank` bring: "4_10". */
export interface Band {
  readonly rank: string;
  readonly reward: string;
}

export interface Board {
  /** All who have a score on the player's server, the highest first. */
  list(player: Player): Body<CmdRankDataInfo>[];
  /** Place 0 is for those without a score. */
  own(player: Player): Body<CmdMyRankDataInfo> & { readonly myRank: number; readonly myScore: number };
  /** What her place brings. */
  reward(player: Player): Goods[];
}

export const boards = new Map<CmdRankType, Board>();

/**
 * A board on which players and neighbours stand together. For points that are collected `score` reads what the feature
 * remembers, and a `habit` lets the neighbours keep up.
 */
export function ranks(type: CmdRankType, score: (player: Player) => number, bands: readonly Band[] = []): Board {
  if (boards.has(type)) throw new Error(`two boards of type ${type}`);
  const board = boardOf(score, bands);
  boards.set(type, board);
  return board;
}

/** One that its feature shows by itself. */
export function boardOf(score: (player: Player) => number, bands: readonly Band[] = []): Board {
  const placed = ({ world, record }: Player) =>
    everybody(world, record.serverId)
      .map((player) => ({ player, playerScore: score(player) }))
      .filter(({ playerScore }) => playerScore > 0)
      // Of those who are equal, the one who is played comes first.
      .sort((a, b) => b.playerScore - a.playerScore || Number(a.player.isNeighbour) - Number(b.player.isNeighbour));
  const own: Board['own'] = (player) => ({
    myRank: placed(player).findIndex((row) => row.player === player) + 1,
    myScore: score(player),
  });
  return {
    own,
    list: (player) =>
      placed(player).map((row) => {
        const card = cardOf(row.player);
        return { ...card, playerName: card.nickname, playerScore: row.playerScore };
      }),
    reward(player) {
      return goodsOf(bandOf(bands, own(player).myRank)?.reward ?? '');
    },
  };
}
