import { power } from '#features/partners/vehicle/VehicleRules';
import { CmdCode } from '#protocol/codes';
import type { Handlers } from '#world/handlers';
import { companions } from '#world/kit/companions';
import { requirePlayer } from '#world/kit/people';
import { areaRankingBoards, type RankingBoard, rankingBoards } from '#world/kit/ranks';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import { canWorship } from './worship';

/** Maximum numbers of rows sent for a ranking, and of vehicles sent for a player. */
const MAX_RANK_ROWS = 100;
const BEST_VEHICLES = 3;

/**
 * Returns up to `size` rows of a ranking, starting at rank `index`. Without a positive `size`, returns all rows from
 * there.
 */
const rankPageRows = (player: Player, board: RankingBoard | undefined, index: number, size: number) =>
  (board?.list(player) ?? []).slice(0, MAX_RANK_ROWS).slice(index - 1, size > 0 ? index - 1 + size : MAX_RANK_ROWS);

export const requestHandlers: Handlers = {
  [CmdCode.RankInfo]: (player, { type, index, pageSize }) => ({
    type,
    rankInfos: rankPageRows(player, rankingBoards.get(type), index, pageSize),
    myRank: { ...rankingBoards.get(type)?.own(player), dailyReward: canWorship(player, 'home', type) },
  }),
  [CmdCode.RankListInfo]: (player, { reqInfo }) => ({
    // Compute each requested ranking only once: sorting is slow.
    rspInfo: [...new Map(reqInfo.map((one) => [one.type, one])).values()].map(({ type, index, pageSize }) => ({
      type,
      rankInfos: rankPageRows(player, rankingBoards.get(type), index, pageSize),
    })),
  }),
  [CmdCode.RemoteSystemRankInfo]: (player, { type, index, pageSize }) => ({
    rankInfos: rankPageRows(player, areaRankingBoards.get(type), index, pageSize),
    myRank: { ...areaRankingBoards.get(type)?.own(player), dailyReward: canWorship(player, 'across', type) },
  }),
  [CmdCode.RankVehicleInfo]: ({ world }, { playerId }) => ({
    vehicleInfo: companions(requirePlayer(world, playerId))
      .vehicles.map((one) => ({ vehicleRefId: one.itemRefId, score: power(one.itemRefId!, one) }))
      .sort((a, b) => b.score - a.score)
      .slice(0, BEST_VEHICLES),
  }),
  [CmdCode.ServerGroup]: ({ record }, { funcType }) => ({
    funcType,
    serverId: serversInArea(record.serverId),
    isOpen: true,
  }),
};
