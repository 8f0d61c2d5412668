import { playerLevelRef } from '#data/ref/tables/tables';
import { rankingsByCondition } from '#features/goods/shop/ShopRules';
import { requireFunctionOpen } from '#features/town/funcOpen/world/levels';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PurchaseAuthority } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdKfRankType, CmdRankType } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { message, sendChat } from '#world/kit/chat';
import { outfitOf } from '#world/kit/clothes';
import { constantNumber, constantText } from '#world/kit/constants';
import { deduct, itemVO, resolveGoods } from '#world/kit/goods';
import { guildOf, requireGuild } from '#world/kit/guilds';
import { powerOf, talentsOf } from '#world/kit/partners';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { purchaseConditions } from '#world/kit/purchaseConditions';
import { type RankedPlayer as Ranked, rankingBoards } from '#world/kit/ranks';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import type { World } from '#world/world';
import { bestTeam, isUnlocked, KFStallType, TEAM_SIZE } from '../StallRules';
import { type Attack, attack } from './stalls/attacks';
import {
  areas,
  busyPartners,
  COIN,
  goHome,
  type Holding,
  holdingAt,
  holdingsOf,
  holdingsOn,
  incomeOf,
  isNight,
  nightStalls,
  type Place,
  placesIn,
  stalls,
} from './stalls/holdings';
import { avenge, endHoldings } from './stalls/life';
import { battleInfo, nightInfo, pageInfo, placeVO, stallInfo, teamInfos, tellChange } from './stalls/messages';
import { enemiesOf, enemyVO, reportsOf, takeTips } from './stalls/records';
import { defenceAt, strengthOf } from './stalls/teams';
import { type Board, boardOf, lastWeek } from './stalls/weeks';

const levels = loadRows(playerLevelRef);

/**
 * Prepares an action: refuses it while the stalls are locked, and ends holdings whose time is over. Requests that only
 * read data call `endHoldings` alone.
 */
function enter(player: Player): void {
  requireFunctionOpen(player, eOpenRefId.stall);
  endHoldings(player);
}

function rowOf(id: number) {
  const row = stalls.get(id);
  if (!row) throw new Refusal('街上没有这个摊位');
  return row;
}

function openStall(player: Player, id: number): Place {
  const { stallRefId: stall, stallAreaRefId } = rowOf(id);
  if (!isUnlocked(areas.get(stallAreaRefId)!, player.record)) throw new Refusal('这条街还没有对你开放');
  return { stall, index: 1 };
}

function nightPlace(stall: number, index: number): Place {
  const place = placesIn(stall).find((one) => one.index === index);
  if (!place || !isNight(stall)) throw new Refusal('夜市上没有这个摊位');
  return place;
}

function ownHolding(player: Player, stall: number): Holding {
  const holding = holdingsOf(player).find((one) => one.stall === stall);
  if (!holding) throw new Refusal('这个摊位已经不是你的了');
  return holding;
}

/** Lets the bots that lost a stall to the player strike back within six hours. */
function remembered(player: Player, { beaten }: Attack): void {
  for (const { player: id } of beaten)
    avenge(requirePlayer(player.world, id), { player: player.id }, Math.random() * 6 * HOUR);
}

function pack(player: Player, stall: number) {
  const holding = ownHolding(player, stall);
  const count = goHome(player, holding);
  tellChange(player, stall);
  return itemVO({ id: COIN, count });
}

// Extensions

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
  tellChange(player, holding.stall);
  return holding;
}

// Search

/**
 * The search only suggests places at which the team has this many times the defenders' power, so that it surely wins.
 */
const SURELY = 1.3;

function search(player: Player, area: number): Place | undefined {
  const partners = talentsOf(player).map(({ talentRefId }) => ({
    talentRefId: talentRefId!,
    power: powerOf(player, talentRefId!),
  }));
  const best = bestTeam(partners, busyPartners(player));
  if (best.length < TEAM_SIZE) return;
  const power = best.reduce((sum, id) => sum + powerOf(player, id), 0);
  const guild = guildOf(player);
  const isOpen = (place: Place): boolean => {
    const holder = holdingAt(player, place)?.player;
    const isOwn = holder !== undefined && guild !== undefined && holder in guild.members;
    return holder !== player.id && !isOwn && strengthOf(defenceAt(player, place)) * SURELY < power;
  };
  const streets = stalls
    .filter((row) => !area || row.stallAreaRefId === area)
    .filter((row) => isUnlocked(areas.get(row.stallAreaRefId)!, player.record))
    .map(({ stallRefId }) => ({ stall: stallRefId, index: 1 }));
  const night = nightStalls
    .filter(({ stallType }) => !area && stallType !== KFStallType.guild)
    .filter(({ stallRefId }) => !holdingsOn(player, stallRefId).some((one) => one.player === player.id))
    .flatMap(({ stallRefId }) => placesIn(stallRefId));
  return [...streets, ...night].sort((a, b) => incomeOf(b) - incomeOf(a)).find(isOpen);
}

// Weekly rankings

const BOARDS: Readonly<Record<number, Board>> = {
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

function ranks(player: Player, type: number, index: number, pageSize: number) {
  const board = BOARDS[type];
  if (!board) throw new Refusal('没有这张榜');
  return boardOf(player, board, Math.max(1, index) * (pageSize || 200));
}

const { stallRank, stallLastRank, stallGuildRank, stallGuildLastRank } = CmdRankType;
// Register the rankings of the streets, so that the general ranking requests find them, too.
for (const type of [stallRank, stallLastRank, stallGuildRank, stallGuildLastRank])
  rankingBoards.set(type, {
    list: (player) => boardOf(player, BOARDS[type]!, 200).rankInfos,
    own: (player) => boardOf(player, BOARDS[type]!, 0).myRank,
    reward: () => [],
  });

function leader(player: Player, { id, score }: Ranked, rank: number) {
  const one = requirePlayer(player.world, id);
  const { nickname, serverId, playerPersonality = [] } = publicProfile(one);
  return { rank, score, serverId, playerName: nickname, playerPersonality, clothingRefIds: [...outfitOf(one)] };
}

function weekTips(player: Player) {
  const { players, guilds } = lastWeek(player, true);
  return {
    players: players.slice(0, LEADERS).map((place, i) => leader(player, place, i + 1)),
    guilds: guilds.slice(0, LEADERS).map(({ score, guild }, i) => {
      const { playerName: guildName, badgeRefId } = guild!.sign;
      const [best] = guild!.members;
      return { rank: i + 1, score, guildName, badgeRefId, ...(best && { top1Player: leader(player, best, 1) }) };
    }),
  };
}

function news(player: Player) {
  endHoldings(player);
  return { tips: takeTips(player) };
}

export const handlers: Handlers = {
  // The streets
  [CmdCode.StallPageInfo]: (player, { stallArenaRefId, stallPage }) => {
    endHoldings(player);
    const street = stalls.filter((row) => row.stallAreaRefId === stallArenaRefId && row.stallPage === stallPage);
    if (street.length === 0) throw new Refusal('没有这条街');
    return { stallArenaRefId, stallPage, infos: street.map(({ stallRefId }) => pageInfo(player, stallRefId)) };
  },
  [CmdCode.StallInfo]: (player, { stallRefId }) => {
    endHoldings(player);
    return { info: stallInfo(player, rowOf(stallRefId).stallRefId) };
  },
  [CmdCode.StallBattleInfo]: (player, { playerId }) => {
    endHoldings(player);
    return { playerId, info: teamInfos(requirePlayer(player.world, playerId)) };
  },
  [CmdCode.StallBattle]: (player, { stallRefId, talentRefId }) => {
    enter(player);
    const fought = attack(player, openStall(player, stallRefId), talentRefId);
    remembered(player, fought);
    const { results, loot, holding, team } = fought;
    return {
      result: results[0]!,
      info: holding ? battleInfo(player, holding) : teamInfos(player).find(({ teamRefId }) => teamRefId === team)!,
      ...(loot > 0 && { reward: itemVO({ id: COIN, count: loot }) }),
    };
  },
  [CmdCode.StallReward]: (player, { stallRefId, finish }) => {
    enter(player);
    if (!finish) throw new Refusal('还没有到收摊的时候');
    return { stallRefId, reward: pack(player, stallRefId) };
  },
  [CmdCode.StallDelayBuy]: (player, { type, teamRefId }) => {
    enter(player);
    return { info: battleInfo(player, extend(player, type, teamRefId)) };
  },
  [CmdCode.StallSendGuild]: (player, { stallRefId }) => {
    enter(player);
    requireGuild(player);
    if (!stalls.get(stallRefId) && !isNight(stallRefId)) throw new Refusal('街上没有这个摊位');
    sendChat(player, ChatChannel.Guild, message(eGameServerMsgRefId.stallGuild, { stallRefId }));
    return {};
  },
  [CmdCode.StallExit]: () => ({}),
  [CmdCode.StallRankInfo]: (player, { rankType, index, pageSize }) => ranks(player, rankType, index, pageSize),

  // The night market
  [CmdCode.KfStallInfo]: (player) => {
    endHoldings(player);
    return {
      stallInfos: nightStalls.map(({ stallRefId }) => nightInfo(player, stallRefId)),
      serverIds: serversInArea(player.record.serverId),
      weekTips: weekTips(player),
    };
  },
  [CmdCode.KfStallBattle]: (player, { refId, index, talentRefId }) => {
    enter(player);
    const fought = attack(player, nightPlace(refId, index), talentRefId);
    remembered(player, fought);
    const { results, holding, starsLost: decRedStars } = fought;
    return { results, decRedStars, occupy: holding !== undefined, stallInfo: nightInfo(player, refId) };
  },
  [CmdCode.KfStallReward]: (player, { stallRefId }) => {
    enter(player);
    return { reward: [pack(player, stallRefId)] };
  },
  [CmdCode.KfStallDelayBuy]: (player, { type, teamRefId }) => {
    enter(player);
    const holding = extend(player, type, teamRefId);
    return isNight(holding.stall) ? { teamInfo: placeVO(player, holding) } : {};
  },
  [CmdCode.KfStallSearch]: (player, { stallArenaRefId }) => {
    enter(player);
    const place = search(player, stallArenaRefId);
    if (!place) return {};
    return isNight(place.stall) ? { kfInfo: nightInfo(player, place.stall) } : { info: stallInfo(player, place.stall) };
  },
  [CmdCode.KfStallExit]: () => ({}),
  [CmdCode.KfStallRankInfo]: (player, { type, index, pageSize }) => ranks(player, type, index, pageSize),

  // Reports
  [CmdCode.KfStallTips]: news,
  [CmdCode.StallTips]: news,
  [CmdCode.KfStallBattleReport]: (player) => ({ reports: reportsOf(player) }),
  [CmdCode.StallBattleHistoryInfo]: (player) => ({ reports: reportsOf(player).filter(({ isKf }) => !isKf) }),
  [CmdCode.KfStallEnemyList]: (player) => ({
    enemies: enemiesOf(player).map((id) => enemyVO(player, requirePlayer(player.world, id))),
  }),
  /** Lists the player's rivals, or with `isGuild` those of all guild members. */
  [CmdCode.StallEnemy]: (player, { isGuild }) => {
    const guild = isGuild ? guildOf(player) : undefined;
    const members = guild ? Object.keys(guild.members).map((id) => requirePlayer(player.world, Number(id))) : [player];
    const ids = new Set(members.flatMap(enemiesOf));
    return { enemies: [...ids].map((id) => enemyVO(player, requirePlayer(player.world, id))) };
  },
  [CmdCode.StallEnemyDesc]: (player, { playerId }) => ({
    enemy: enemyVO(player, requirePlayer(player.world, playerId)),
  }),
  [CmdCode.KfStallEnemyInfo]: (player, { targetId }) => {
    endHoldings(player);
    const enemy = requirePlayer(player.world, targetId);
    const out = holdingsOf(enemy);
    return {
      enemy: enemyVO(player, enemy),
      kuafuTeams: out.filter(({ stall }) => isNight(stall)).map((holding) => placeVO(player, holding)),
      localTeams: out.filter(({ stall }) => !isNight(stall)).map((holding) => battleInfo(enemy, holding)),
    };
  },
};

purchaseConditions[PurchaseAuthority.stallArea] = (player, area) => isUnlocked(areas.get(Number(area))!, player.record);
for (const [kind, type] of Object.entries(rankingsByCondition)) {
  purchaseConditions[Number(kind)] = (player, last) => {
    const { myRank } = boardOf(player, BOARDS[type]!, 0).myRank;
    return myRank > 0 && myRank <= Number(last);
  };
}

export function start(world: World): void {
  // Players who leave a guild lose their places at its stalls.
  world.events.on('leftGuild', (player) => {
    for (const holding of holdingsOf(player)) {
      if (nightStalls.get(holding.stall)?.stallType !== KFStallType.guild) continue;
      goHome(player, holding);
      tellChange(player, holding.stall);
    }
  });
}
