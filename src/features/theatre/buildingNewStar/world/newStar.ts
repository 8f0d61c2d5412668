import { PurchaseAuthority } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type {
  CmdBuildingStarNewGlobalInfo,
  CmdBuildingStarNewInfoRspMsg,
  CmdBuildingStarNewPlayerInfo,
  CmdBuildingStarNewRankPlayer,
  CmdBuildingStarNewTopHistory,
} from '#protocol/net';
import { HOUR, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { grant } from '#world/kit/goods';
import { requireOwnedOutfit } from '#world/kit/judge';
import { talentOf } from '#world/kit/partners';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { purchaseConditions } from '#world/kit/purchaseConditions';
import type { RankingEntry } from '#world/kit/ranks';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import type { World } from '#world/world';
import { lineUpMessage, lineUpOf, MAX_LINE_UP_PARTNERS, seasonScript } from './newStarLineUp';
import {
  areAuditionsOpen,
  currentSeasonNumber,
  currentWeek,
  heatRanking,
  isPlayOpen,
  type NewStarRound,
  newStar,
  ownStanding,
  rankRewardOf,
  roleDifficulty,
  seasonPhases,
  toClientRank,
} from './newStarWeek';

const WARNING_INTERVAL = 2 * HOUR;

function globalInfoOf(run: NewStarRound): MessageBody<CmdBuildingStarNewGlobalInfo> {
  const season = currentSeasonNumber(run);
  return {
    season,
    refId: seasonScript(run, season).refId,
    status: 1,
    serverIds: serversInArea(run.player.record.serverId),
  };
}

function playerInfoOf(run: NewStarRound): MessageBody<CmdBuildingStarNewPlayerInfo> {
  const { clothes, isPaid, partners } = currentWeek(run);
  const { clothingScore } = lineUpOf(run, run.player);
  return { clothingRefIds: [...clothes], partners: [...partners], rankReward: isPaid, clothingScore };
}

function infoOf(run: NewStarRound): MessageBody<CmdBuildingStarNewInfoRspMsg> {
  const playerInfo = playerInfoOf(run);
  return {
    globalInfo: globalInfoOf(run),
    playerInfo,
    curRank: toClientRank(ownStanding(run).place),
    canRankReward: isPlayOpen(run) && !playerInfo.rankReward && rankRewardOf(run, currentSeasonNumber(run)).length > 0,
  };
}

function rankRow(
  { world }: Player,
  { id, score }: RankingEntry,
  rank: number,
): MessageBody<CmdBuildingStarNewRankPlayer> {
  const card = publicProfile(requirePlayer(world, id));
  return { ...card, playerName: card.nickname, rank, score, difficulty: roleDifficulty(rank, score) };
}

function saveLineUp(
  run: NewStarRound,
  { clothingRefIds: clothes = [], partners = [] }: MessageBody<CmdBuildingStarNewPlayerInfo>,
) {
  const { player } = run;
  if (!areAuditionsOpen(run)) throw new Refusal('本周的海选结束了');
  if (clothes.length > 0) requireOwnedOutfit(player, clothes);
  const isHers = partners.every((id) => talentOf(player, id));
  if (!isHers || new Set(partners).size < partners.length) throw new Refusal('这位还不是你的伙伴');
  if (partners.length > MAX_LINE_UP_PARTNERS) throw new Refusal('幕后的位置满了');
  // Don't save `rankReward` from the request: only the server decides whether the reward was claimed.
  Object.assign(currentWeek(run), { clothes: [...clothes], partners: [...partners] });
}

function pastWeekInfo(run: NewStarRound, season: number): MessageBody<CmdBuildingStarNewTopHistory> {
  const { audition, drama } = seasonPhases(run, season);
  const [first] = heatRanking(run, season);
  const winner = first && requirePlayer(run.player.world, first.id);
  // Subtract one second from the end, so that the client shows Sunday, not Monday, as the last day.
  const info = {
    playName: seasonScript(run, season).scriptName,
    openTime: audition.start,
    closeTime: drama.end - SECOND,
  };
  if (!winner) return info;
  const { clothingRefIds: clothingRefId = [], ...person } = lineUpMessage(winner, lineUpOf(run, winner, season));
  return { ...info, top: { ...person, clothingRefId } };
}

const pastSeasons = (run: NewStarRound): number[] =>
  Array.from({ length: currentSeasonNumber(run) - 1 }, (_, i) => i + 1);

export const requestHandlers: Handlers = {
  // Requested at every login, even if the theatre is still locked.
  [CmdCode.BuildingStarNewInfo]: (player) => {
    const [run] = newStar.runs(player);
    return run ? infoOf(run) : { globalInfo: {}, playerInfo: {}, curRank: -1 };
  },
  [CmdCode.BuildingStarNewLineUpSave]: newStar.play((_, { playerInfo }, run) => {
    saveLineUp(run, playerInfo ?? {});
    return { playerInfo: playerInfoOf(run) };
  }),
  [CmdCode.BuildingStarNewHeatRankInfo]: newStar.play((player, { season: asked }, run) => {
    const season = asked > 0 && asked < currentSeasonNumber(run) ? asked : currentSeasonNumber(run);
    const board = heatRanking(run, season);
    const { heat: score, place } = ownStanding(run, season, board);
    const own = { ...rankRow(player, { id: player.id, score }, place), rank: toClientRank(place) };
    return { season, players: board.map((one, i) => rankRow(player, one, i + 1)), myInfos: own };
  }),
  [CmdCode.BuildingStarNewViewRankPlayer]: newStar.play(({ world }, { playerId }, run) => {
    const season = [currentSeasonNumber(run), currentSeasonNumber(run) - 1].find((one) =>
      heatRanking(run, one).some(({ id }) => id === playerId),
    );
    if (!season) throw new Refusal('榜上没有这个人');
    const person = requirePlayer(world, playerId);
    return { target: lineUpMessage(person, lineUpOf(run, person, season)) };
  }),
  [CmdCode.BuildingStarNewGainRankReward]: newStar.play((player, __, run) => {
    const week = currentWeek(run);
    if (!isPlayOpen(run)) throw new Refusal('名次奖励要等海选结束');
    const prize = rankRewardOf(run, currentSeasonNumber(run));
    if (week.isPaid || prize.length === 0) throw new Refusal('没有可以领取的名次奖励');
    week.isPaid = true;
    return { playerInfo: playerInfoOf(run), reward: grant(player, prize) };
  }),
  [CmdCode.BuildingStarNewRankTopHistory]: newStar.play((_, { season }, run) => ({
    infos: pastSeasons(run)
      .filter((past) => !season || past === season)
      .map((past) => pastWeekInfo(run, past)),
  })),
};

/**
 * Purchase condition of costumes that are reserved for high ranks in last week's auditions. `last` is the lowest rank
 * that may buy them.
 */
purchaseConditions[PurchaseAuthority.newStarRank] = (player, last) => {
  const [run] = newStar.runs(player);
  const { place } = run ? ownStanding(run, currentSeasonNumber(run) - 1) : { place: 0 };
  return place > 0 && place <= Number(last);
};

/** Notifies a player who was overtaken in the audition ranking, at most every two hours. */
function notifyOvertaken(player: Player): void {
  const [run] = newStar.runs(player);
  if (!run || !areAuditionsOpen(run)) return;
  const week = currentWeek(run);
  const { place } = ownStanding(run);
  const now = player.world.clock.now();
  if (!week.place || place <= week.place || now < week.toldAt + WARNING_INTERVAL) return;
  Object.assign(week, { place, toldAt: now });
  player.tell(CmdCode.BuildingStarNewHeatRankDownBc, {});
}

export function start(world: World): void {
  world.clock.each('hour', () => {
    for (const player of world.online()) notifyOvertaken(player);
  });
  world.clock.each('week', () => {
    for (const player of world.online())
      for (const run of newStar.runs(player))
        player.tell(CmdCode.BuildingStarNewInfoBc, { globalInfo: globalInfoOf(run), playerInfo: playerInfoOf(run) });
  });
}
