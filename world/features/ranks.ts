import { CmdCode } from '#protocol/codes';
import type { Handlers } from '../handlers';
import { boards } from '../kit/ranks';
import type { Player } from '../Player';
import { groupOf } from '../servers';

/** A page of a board; without a size the first page holds all. */
function page(player: Player, type: number, index: number, size: number) {
  const rows = boards.get(type)?.list(player) ?? [];
  const length = size > 0 ? size : rows.length;
  return rows.slice((index - 1) * length, index * length);
}

export const handlers: Handlers = {
  [CmdCode.RankInfo]: (player, { type, index, pageSize }) => ({
    type,
    rankInfos: page(player, type, index, pageSize),
    myRank: boards.get(type)?.own(player),
  }),
  [CmdCode.RankListInfo]: (player, { reqInfo }) => ({
    rspInfo: reqInfo.map(({ type, index, pageSize }) => ({ type, rankInfos: page(player, type, index, pageSize) })),
  }),
  [CmdCode.ServerGroup]: ({ record }, { funcType }) => ({ funcType, serverId: groupOf(record.serverId), isOpen: true }),
};
