import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type {
  CmdKFStallInfo,
  CmdKFStallTalent,
  CmdKFStallTeamInfo,
  CmdStallBattleInfo,
  CmdStallInfo,
  CmdStallPageInfo,
} from '#protocol/net';
import { DAY, MINUTE } from '#world/Clock';
import { outfitOf } from '#world/kit/clothes';
import { itemVO } from '#world/kit/goods';
import { guildOf } from '#world/kit/guilds';
import { powerOf, talentOf } from '#world/kit/partners';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import { stallTeamRef } from '../../tables';
import {
  allPlacesInStall,
  earnedCoins,
  type Holding,
  holdingAt,
  holdingsOf,
  isGuildStall,
  isNightStall,
  STALL_COIN,
  type StallPlaceKey,
  starsLostToday,
} from './holdings';
import { type Defender, guardDefence, holderDefence } from './teams';

const teams = loadRows(stallTeamRef);

/** Income of a team until `showTime`. The client adds later income. Streets only pay for full minutes. */
function incomeState(player: Player, holding: Holding) {
  const until = Math.min(player.world.clock.now(), holding.end);
  const showTime = isNightStall(holding.stall) ? until : until - ((until - holding.since) % MINUTE);
  return { showTime, endTime: holding.end, reward: itemVO({ id: STALL_COIN, count: earnedCoins(player, holding) }) };
}

const teamPower = (player: Player, partners: readonly number[]): number =>
  partners.reduce((sum, id) => sum + powerOf(player, id), 0);

/** Message data about a place that the player's own team holds. */
export function battleInfo(player: Player, holding: Holding): MessageBody<CmdStallBattleInfo> {
  const { stall, team, partners, addition, longer } = holding;
  const [goldDelayCount, diamondDelayCount] = longer;
  return {
    teamRefId: team,
    talentRefId: [...partners],
    stallRefId: stall,
    addition,
    goldDelayCount,
    diamondDelayCount,
    ...incomeState(player, holding),
    power: teamPower(player, partners),
  };
}

/** All teams of a player. The end time of teams without a stall is midnight: the client then reloads all teams. */
export function teamInfos(player: Player): MessageBody<CmdStallBattleInfo>[] {
  const { clock } = player.world;
  const out = holdingsOf(player);
  return teams.map(({ stallTeamRefId: teamRefId }) => {
    const holding = out.find(({ team }) => team === teamRefId);
    return holding ? battleInfo(player, holding) : { teamRefId, endTime: clock.startOf(clock.dayOf()) + DAY };
  });
}

/** State of a street's stall for the street view: its holder, team and income. */
export function stallPageInfo(player: Player, stall: number): MessageBody<CmdStallPageInfo> {
  const holding = holdingAt(player, { stall, index: 1 });
  if (!holding) return { stallRefId: stall };
  const holder = requirePlayer(player.world, holding.player);
  const { nickname, guildName } = publicProfile(holder);
  return {
    stallRefId: stall,
    playerId: holder.id,
    playerName: nickname,
    stallInfo: battleInfo(holder, holding),
    guildId: guildOf(holder)?.id ?? 0,
    guildName,
  };
}

/** Message data about a stall on the streets. */
export function stallInfo(player: Player, stall: number): MessageBody<CmdStallInfo> {
  const holding = holdingAt(player, { stall, index: 1 });
  if (!holding) return { stallRefId: stall };
  const holder = requirePlayer(player.world, holding.player);
  const { nickname, guildName } = publicProfile(holder);
  const talents = holding.partners.map((id) => ({ talentRefId: id, order: talentOf(holder, id)?.order ?? 0 }));
  return {
    stallRefId: stall,
    playerId: holder.id,
    playerName: nickname,
    GuildName: guildName,
    addition: holding.addition,
    power: teamPower(holder, holding.partners),
    ...incomeState(holder, holding),
    ...(holder === player ? { talentRefId: [...holding.partners] } : { talents }),
  };
}

function broadcastStreetStall(player: Player, stall: number): void {
  const { world, record } = player;
  const infos = [stallPageInfo(player, stall)];
  for (const one of world.online())
    if (one.record.serverId === record.serverId) one.tell(CmdCode.StallStreetUpdateBc, { infos });
}

const talentVO = ({ id, power, hp, maxHp, order }: Defender): MessageBody<CmdKFStallTalent> => ({
  talentRefId: id,
  power: Math.floor(power),
  hp,
  maxHp,
  order,
});

/** Message data about one place at a stall on the night market. Lists the guards if no player holds it. */
export function nightPlaceInfo(player: Player, place: StallPlaceKey): MessageBody<CmdKFStallTeamInfo> {
  const holding = holdingAt(player, place);
  const { stall: stallRefId, index } = place;
  const rank = isGuildStall(stallRefId) ? index : undefined;
  if (!holding) return { stallRefId, index, rank, talents: guardDefence(player, place).members.map(talentVO) };
  const holder = requirePlayer(player.world, holding.player);
  const { playerId, nickname, serverId, guildName, playerPersonality = [] } = publicProfile(holder);
  const { reward, ...times } = incomeState(holder, holding);
  return {
    stallRefId,
    index,
    rank,
    playerId,
    playerName: nickname,
    serverId,
    guildId: guildOf(holder)?.id,
    guildName,
    ...times,
    startTime: holding.since,
    reward: [reward],
    power: teamPower(holder, holding.partners),
    talents: holderDefence(player, holding).members.map(talentVO),
    personality: playerPersonality,
    clothingRefIds: [...outfitOf(holder)],
  };
}

/** Message data about a stall on the night market, with all its places. */
export function nightStallInfo(player: Player, refId: number): MessageBody<CmdKFStallInfo> {
  const places = allPlacesInStall(refId);
  const isHeld = (place: StallPlaceKey): boolean => holdingAt(player, place) !== undefined;
  return {
    refId,
    decRedStars: starsLostToday(player)[refId] ?? 0,
    monster: places.filter((place) => !isHeld(place)).map((place) => nightPlaceInfo(player, place)),
    teamInfos: places.filter(isHeld).map((place) => nightPlaceInfo(player, place)),
  };
}

function broadcastNightStall(player: Player, stall: number): void {
  const servers = serversInArea(player.record.serverId);
  const listeners = [...player.world.online()].filter(({ record }) => servers.includes(record.serverId));
  const stallInfos = listeners.length > 0 ? [nightStallInfo(player, stall)] : [];
  for (const one of listeners) one.tell(CmdCode.KfStallUpdateBc, { stallInfos });
}

/** Sends the new state of a stall to all online players who can see the stall, on one server or several. */
export const broadcastStallChange = (player: Player, stall: number): void =>
  (isNightStall(stall) ? broadcastNightStall : broadcastStreetStall)(player, stall);
