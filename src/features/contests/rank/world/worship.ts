import { requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdRankType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { outfitById } from '#world/kit/clothes';
import { definePlayerState } from '#world/kit/defineState';
import { grant } from '#world/kit/goods';
import { areaRankingBoards, rankingBoards } from '#world/kit/ranks';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { ERankClassifyType } from '../RankRules';
import { rankSortRef } from '../tables';

const THANKS = [{ id: 200011, count: 5 }];
/** Ids of the rankings whose leader players can thank: those with a tab in the ranking view. */
const SHOWN = new Set(
  loadRows(rankSortRef).flatMap(({ refId, type }) =>
    type === ERankClassifyType.None && refId !== CmdRankType.popularity ? refId : [],
  ),
);

const fields = { home: rankingBoards, across: areaRankingBoards };
type Field = keyof typeof fields;

/** Ids of the rankings whose leaders the player has thanked today. `across` is for cross-server rankings. */
const worships = definePlayerState('worships', () => ({ day: 0, home: [] as number[], across: [] as number[] }));
const today = (player: Player) => resetDaily(worships(player), player.world, { home: [], across: [] });

/**
 * Whether the player can still honour the leader of a ranking today. `field`: `home` for rankings of one server,
 * `across` for those between servers. `kind` is the ranking's `CmdRankType`.
 */
export const canWorship = (player: Player, field: Field, kind: number): boolean =>
  SHOWN.has(kind) && fields[field].has(kind) && !today(player)[field].includes(kind);

function worship(player: Player, field: Field, type: number) {
  requireFeatureOpen(player, eOpenRefId.rank);
  if (!canWorship(player, field, type)) throw new Refusal('今天已经敬过茶了');
  const [leader] = fields[field].get(type)!.list(player);
  if (!leader) throw new Refusal('这个榜上还没有人');
  today(player)[field].push(type);
  recordAction(player, 'worship');
  const clothingRefId = [...outfitById(player.world, leader.playerId!)];
  return { type, show: { playerName: leader.playerName, look: { clothingRefId } }, reward: grant(player, THANKS) };
}

export const requestHandlers: Handlers = {
  [CmdCode.RankDailyRewardInfo]: (player, { type }) => ({
    type: type.filter((kind) => canWorship(player, 'home', kind)),
  }),
  [CmdCode.RankDailyReward]: (player, { type }) => worship(player, 'home', type),
  [CmdCode.RemoteSystemRankDailyRewardInfo]: (player, { type }) => ({
    type: type.filter((kind) => canWorship(player, 'across', kind)),
  }),
  [CmdCode.RemoteSystemRankDailyReward]: (player, { type }) => worship(player, 'across', type),
};
