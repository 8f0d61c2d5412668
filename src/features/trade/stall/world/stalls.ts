import { playerLevelRef } from '#data/ref/tables/tables';
import { rankingsByCondition } from '#features/goods/shop/ShopRules';
import { requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PurchaseAuthority } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdKfRankType, CmdRankType } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createTemplateMessage, sendChat } from '#world/kit/chat';
import { outfitOf } from '#world/kit/clothes';
import { constantNumber, constantText } from '#world/kit/constants';
import { deduct, itemVO, resolveGoods } from '#world/kit/goods';
import { guildOf, requireGuild } from '#world/kit/guilds';
import { powerOf, talentsOf } from '#world/kit/partners';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { purchaseConditions } from '#world/kit/purchaseConditions';
import { type RankingEntry as Ranked, rankingBoards } from '#world/kit/ranks';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import type { World } from '#world/world';
import { bestTeam, isUnlocked, KFStallType, STALL_TEAM_SIZE } from '../StallRules';
import { type AttackResult, attackPlace } from './stalls/attacks';
import {
  allPlacesInStall,
  endHolding,
  type Holding,
  holdingAt,
  holdingsInStall,
  holdingsOf,
  incomePerMinuteAt,
  isNightStall,
  nightStalls,
  partnerIdsAtStalls,
  STALL_COIN,
  type StallPlaceKey,
  stallAreas,
  streetStalls,
} from './stalls/holdings';
import { endExpiredHoldings, scheduleRevengeRaid } from './stalls/life';
import {
  battleInfo,
  broadcastStallChange,
  nightPlaceInfo,
  nightStallInfo,
  stallInfo,
  stallPageInfo,
  teamInfos,
} from './stalls/messages';
import { readAttackReports, stallAttackerIds, stallEnemyInfo, takeStallEvents } from './stalls/records';
import { defenceAt, defencePower } from './stalls/teams';
import { lastWeekRankings, type StallRankingKind, stallRanking } from './stalls/weeks';

const levels = loadRows(playerLevelRef);

/**
 * Called before each action of a player. Refuses the action while the stalls are locked, and ends holdings whose time
 * is over. Requests that only read data call `endExpiredHoldings` instead.
 */
function prepareAction(player: Player): void {
  requireFeatureOpen(player, eOpenRefId.stall);
  endExpiredHoldings(player);
}

function requireStallRow(id: number) {
  const row = streetStalls.get(id);
  if (!row) throw new Refusal('街上没有这个摊位');
  return row;
}

function requireOpenStall(player: Player, id: number): StallPlaceKey {
  const { stallRefId: stall, stallAreaRefId } = requireStallRow(id);
  if (!isUnlocked(stallAreas.get(stallAreaRefId)!, player.record)) throw new Refusal('这条街还没有对你开放');
  return { stall, index: 1 };
}

function requireNightPlace(stall: number, index: number): StallPlaceKey {
  const place = allPlacesInStall(stall).find((one) => one.index === index);
  if (!place || !isNightStall(stall)) throw new Refusal('夜市上没有这个摊位');
  return place;
}

function requireOwnHolding(player: Player, stall: number): Holding {
  const holding = holdingsOf(player).find((one) => one.stall === stall);
  if (!holding) throw new Refusal('这个摊位已经不是你的了');
  return holding;
}

/** Lets the bots that lost a stall to the player strike back within six hours. */
function scheduleRevengeRaids(player: Player, { beaten }: AttackResult): void {
  for (const { player: id } of beaten)
    scheduleRevengeRaid(requirePlayer(player.world, id), { player: player.id }, Math.random() * 6 * HOUR);
}

function endOwnHolding(player: Player, stall: number) {
  const holding = requireOwnHolding(player, stall);
  const count = endHolding(player, holding);
  broadcastStallChange(player, stall);
  return itemVO({ id: STALL_COIN, count });
}

// Payment types for extending a team's time at a stall: gold or diamonds

const [BY_MONEY, BY_DIAMONDS] = [0, 1];

function extend(player: Player, type: number, team: number): Holding {
  const holding = holdingsOf(player).find((one) => one.team === team);
  if (!holding || ![BY_MONEY, BY_DIAMONDS].includes(type)) throw new Refusal('这支队伍没有在守摊');
  const most = constantNumber(type === BY_MONEY ? 'stallOvertime2BuyMax' : 'stallOvertime1BuyMax');
  if (holding.longer[type]! >= most) throw new Refusal('这一摊不能再延长了');
  const price = type === BY_MONEY ? levels.get(player.record.level)!.stallCost : constantText('stallOvertime1Consume');
  deduct(player, resolveGoods(price));
  holding.longer[type]!++;
  holding.end += constantNumber('stallOvertimeHours') * HOUR;
  broadcastStallChange(player, holding.stall);
  return holding;
}

/** The stall search only suggests stalls at which the player's team is stronger by more than this factor. */
const SAFE_POWER_RATIO = 1.3;

function search(player: Player, area: number): StallPlaceKey | undefined {
  const partners = talentsOf(player).map(({ talentRefId }) => ({
    talentRefId: talentRefId!,
    power: powerOf(player, talentRefId!),
  }));
  const best = bestTeam(partners, partnerIdsAtStalls(player));
  if (best.length < STALL_TEAM_SIZE) return;
  const power = best.reduce((sum, id) => sum + powerOf(player, id), 0);
  const guild = guildOf(player);
  const isOpen = (place: StallPlaceKey): boolean => {
    const holder = holdingAt(player, place)?.player;
    const isOwn = holder !== undefined && guild !== undefined && holder in guild.members;
    return holder !== player.id && !isOwn && defencePower(defenceAt(player, place)) * SAFE_POWER_RATIO < power;
  };
  const streets = streetStalls
    .filter((row) => !area || row.stallAreaRefId === area)
    .filter((row) => isUnlocked(stallAreas.get(row.stallAreaRefId)!, player.record))
    .map(({ stallRefId }) => ({ stall: stallRefId, index: 1 }));
  const night = nightStalls
    .filter(({ stallType }) => !area && stallType !== KFStallType.guild)
    .filter(({ stallRefId }) => !holdingsInStall(player, stallRefId).some((one) => one.player === player.id))
    .flatMap(({ stallRefId }) => allPlacesInStall(stallRefId));
  return [...streets, ...night].sort((a, b) => incomePerMinuteAt(b) - incomePerMinuteAt(a)).find(isOpen);
}

// Weekly rankings of stall income, by ranking type: `CmdRankType` or, for the night market, `CmdKfRankType`

const BOARDS: Readonly<Record<number, StallRankingKind>> = {
  [CmdRankType.stallRank]: { isNight: false, isLast: false, isGuild: false },
  [CmdRankType.stallLastRank]: { isNight: false, isLast: true, isGuild: false },
  [CmdRankType.stallGuildRank]: { isNight: false, isLast: false, isGuild: true },
  [CmdRankType.stallGuildLastRank]: { isNight: false, isLast: true, isGuild: true },
  [CmdKfRankType.kfStallRank]: { isNight: true, isLast: false, isGuild: false },
  [CmdKfRankType.kfStallLastRank]: { isNight: true, isLast: true, isGuild: false },
  [CmdKfRankType.kfStallGuildRank]: { isNight: true, isLast: false, isGuild: true },
  [CmdKfRankType.kfStallGuildLastRank]: { isNight: true, isLast: true, isGuild: true },
};
const LEADERS = 10;

function rankingPage(player: Player, type: number, index: number, pageSize: number) {
  const board = BOARDS[type];
  if (!board) throw new Refusal('没有这张榜');
  return stallRanking(player, board, Math.max(1, index) * (pageSize || 200));
}

const { stallRank, stallLastRank, stallGuildRank, stallGuildLastRank } = CmdRankType;
// Register the rankings of the streets for `CmdCode.RankInfo`, the request that loads rankings of all features.
for (const type of [stallRank, stallLastRank, stallGuildRank, stallGuildLastRank])
  rankingBoards.set(type, {
    list: (player) => stallRanking(player, BOARDS[type]!, 200).rankInfos,
    own: (player) => stallRanking(player, BOARDS[type]!, 0).myRank,
    reward: () => [],
  });

function weekLeader(player: Player, { id, score }: Ranked, rank: number) {
  const one = requirePlayer(player.world, id);
  const { nickname, serverId, playerPersonality = [] } = publicProfile(one);
  return { rank, score, serverId, playerName: nickname, playerPersonality, clothingRefIds: [...outfitOf(one)] };
}

function weekTips(player: Player) {
  const { players, guilds } = lastWeekRankings(player, true);
  return {
    players: players.slice(0, LEADERS).map((place, i) => weekLeader(player, place, i + 1)),
    guilds: guilds.slice(0, LEADERS).map(({ score, guild }, i) => {
      const { playerName: guildName, badgeRefId } = guild!.sign;
      const [best] = guild!.members;
      return { rank: i + 1, score, guildName, badgeRefId, ...(best && { top1Player: weekLeader(player, best, 1) }) };
    }),
  };
}

function takeTipsResponse(player: Player) {
  endExpiredHoldings(player);
  return { tips: takeStallEvents(player) };
}

export const requestHandlers: Handlers = {
  // Requests about stalls on the streets of the player's server
  [CmdCode.StallPageInfo]: (player, { stallArenaRefId, stallPage }) => {
    endExpiredHoldings(player);
    const street = streetStalls.filter((row) => row.stallAreaRefId === stallArenaRefId && row.stallPage === stallPage);
    if (street.length === 0) throw new Refusal('没有这条街');
    return { stallArenaRefId, stallPage, infos: street.map(({ stallRefId }) => stallPageInfo(player, stallRefId)) };
  },
  [CmdCode.StallInfo]: (player, { stallRefId }) => {
    endExpiredHoldings(player);
    return { info: stallInfo(player, requireStallRow(stallRefId).stallRefId) };
  },
  [CmdCode.StallBattleInfo]: (player, { playerId }) => {
    endExpiredHoldings(player);
    return { playerId, info: teamInfos(requirePlayer(player.world, playerId)) };
  },
  [CmdCode.StallBattle]: (player, { stallRefId, talentRefId }) => {
    prepareAction(player);
    const fought = attackPlace(player, requireOpenStall(player, stallRefId), talentRefId);
    scheduleRevengeRaids(player, fought);
    const { results, loot, holding, team } = fought;
    return {
      result: results[0]!,
      info: holding ? battleInfo(player, holding) : teamInfos(player).find(({ teamRefId }) => teamRefId === team)!,
      ...(loot > 0 && { reward: itemVO({ id: STALL_COIN, count: loot }) }),
    };
  },
  [CmdCode.StallReward]: (player, { stallRefId, finish }) => {
    prepareAction(player);
    if (!finish) throw new Refusal('还没有到收摊的时候');
    return { stallRefId, reward: endOwnHolding(player, stallRefId) };
  },
  [CmdCode.StallDelayBuy]: (player, { type, teamRefId }) => {
    prepareAction(player);
    return { info: battleInfo(player, extend(player, type, teamRefId)) };
  },
  [CmdCode.StallSendGuild]: (player, { stallRefId }) => {
    prepareAction(player);
    requireGuild(player);
    if (!streetStalls.get(stallRefId) && !isNightStall(stallRefId)) throw new Refusal('街上没有这个摊位');
    sendChat(player, ChatChannel.Guild, createTemplateMessage(eGameServerMsgRefId.stallGuild, { stallRefId }));
    return {};
  },
  [CmdCode.StallExit]: () => ({}),
  [CmdCode.StallRankInfo]: (player, { rankType, index, pageSize }) => rankingPage(player, rankType, index, pageSize),

  // Requests about stalls on the night market, which several servers share
  [CmdCode.KfStallInfo]: (player) => {
    endExpiredHoldings(player);
    return {
      stallInfos: nightStalls.map(({ stallRefId }) => nightStallInfo(player, stallRefId)),
      serverIds: serversInArea(player.record.serverId),
      weekTips: weekTips(player),
    };
  },
  [CmdCode.KfStallBattle]: (player, { refId, index, talentRefId }) => {
    prepareAction(player);
    const fought = attackPlace(player, requireNightPlace(refId, index), talentRefId);
    scheduleRevengeRaids(player, fought);
    const { results, holding, starsLost: decRedStars } = fought;
    return { results, decRedStars, occupy: holding !== undefined, stallInfo: nightStallInfo(player, refId) };
  },
  [CmdCode.KfStallReward]: (player, { stallRefId }) => {
    prepareAction(player);
    return { reward: [endOwnHolding(player, stallRefId)] };
  },
  [CmdCode.KfStallDelayBuy]: (player, { type, teamRefId }) => {
    prepareAction(player);
    const holding = extend(player, type, teamRefId);
    return isNightStall(holding.stall) ? { teamInfo: nightPlaceInfo(player, holding) } : {};
  },
  [CmdCode.KfStallSearch]: (player, { stallArenaRefId }) => {
    prepareAction(player);
    const place = search(player, stallArenaRefId);
    if (!place) return {};
    return isNightStall(place.stall)
      ? { kfInfo: nightStallInfo(player, place.stall) }
      : { info: stallInfo(player, place.stall) };
  },
  [CmdCode.KfStallExit]: () => ({}),
  [CmdCode.KfStallRankInfo]: (player, { type, index, pageSize }) => rankingPage(player, type, index, pageSize),

  // Reports about the player's stalls, and rivals who attacked them
  [CmdCode.KfStallTips]: takeTipsResponse,
  [CmdCode.StallTips]: takeTipsResponse,
  [CmdCode.KfStallBattleReport]: (player) => ({ reports: readAttackReports(player) }),
  [CmdCode.StallBattleHistoryInfo]: (player) => ({ reports: readAttackReports(player).filter(({ isKf }) => !isKf) }),
  [CmdCode.KfStallEnemyList]: (player) => ({
    enemies: stallAttackerIds(player).map((id) => stallEnemyInfo(player, requirePlayer(player.world, id))),
  }),
  /**
   * Lists the players who attacked the player's stalls. With `isGuild`, includes those who attacked other guild
   * members.
   */
  [CmdCode.StallEnemy]: (player, { isGuild }) => {
    const guild = isGuild ? guildOf(player) : undefined;
    const members = guild ? Object.keys(guild.members).map((id) => requirePlayer(player.world, Number(id))) : [player];
    const ids = new Set(members.flatMap(stallAttackerIds));
    return { enemies: [...ids].map((id) => stallEnemyInfo(player, requirePlayer(player.world, id))) };
  },
  [CmdCode.StallEnemyDesc]: (player, { playerId }) => ({
    enemy: stallEnemyInfo(player, requirePlayer(player.world, playerId)),
  }),
  [CmdCode.KfStallEnemyInfo]: (player, { targetId }) => {
    endExpiredHoldings(player);
    const enemy = requirePlayer(player.world, targetId);
    const out = holdingsOf(enemy);
    return {
      enemy: stallEnemyInfo(player, enemy),
      kuafuTeams: out.filter(({ stall }) => isNightStall(stall)).map((holding) => nightPlaceInfo(player, holding)),
      localTeams: out.filter(({ stall }) => !isNightStall(stall)).map((holding) => battleInfo(enemy, holding)),
    };
  },
};

purchaseConditions[PurchaseAuthority.stallArea] = (player, area) =>
  isUnlocked(stallAreas.get(Number(area))!, player.record);
for (const [kind, type] of Object.entries(rankingsByCondition)) {
  purchaseConditions[Number(kind)] = (player, last) => {
    const { myRank } = stallRanking(player, BOARDS[type]!, 0).myRank;
    return myRank > 0 && myRank <= Number(last);
  };
}

export function start(world: World): void {
  // Players who leave a guild lose their places at its stalls.
  world.events.on('leftGuild', (player) => {
    for (const holding of holdingsOf(player)) {
      if (nightStalls.get(holding.stall)?.stallType !== KFStallType.guild) continue;
      endHolding(player, holding);
      broadcastStallChange(player, holding.stall);
    }
  });
}
