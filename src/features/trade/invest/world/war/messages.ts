import { parseRewards } from '#data/item/rewardText';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type {
  CmdInvestBattleLogVO,
  CmdInvestCityVO,
  CmdInvestLogVO,
  CmdInvestOutputVO,
  CmdInvestPlayerVO,
  CmdInvestPointVO,
  CmdInvestTalentVO,
  CmdInvestTeamVO,
} from '#protocol/net';
import type { Bc, BcCode } from '#protocol/pairs';
import { MINUTE } from '#world/Clock';
import { outfitOf } from '#world/kit/clothes';
import { itemVO } from '#world/kit/goods';
import { guildOf } from '#world/kit/guilds';
import { talentOf, talentsOf } from '#world/kit/partners';
import { avatarLookOf, playersInArea, publicProfile, requirePlayer } from '#world/kit/people';
import type { Player } from '#world/Player';
import { InvestRefMgr } from '../../InvestRefMgr';
import { TEAM_IDS_PER_PLAYER } from '../../InvestRules';
import {
  attacksLeftOf,
  type Battle,
  fighterOf,
  type HoldingEntry,
  partnerStrength,
  townConditionsOf,
  warOf,
} from './war';

/** Id of a team in messages, unique among all players. `team` is its number among the player's teams, from 1. */
export const teamIdOf = (player: Player, team: number): number => TEAM_IDS_PER_PLAYER * player.id + team;
/** Converts the id of a team in messages to its number among the player's teams, from 1. */
export const teamNumberOf = (player: Player, id: number | bigint): number =>
  Number(id) - TEAM_IDS_PER_PLAYER * player.id;

/** Message data about `player` for the client of `viewer`. Includes how often `player` has attacked `viewer`. */
export function investPlayerVO(viewer: Player, player: Player): MessageBody<CmdInvestPlayerVO> {
  const { playerId, nickname: playerName, serverId, vipLevel } = publicProfile(player);
  const guild = guildOf(player);
  const atkCount = fighterOf(viewer).hostile[player.id] ?? 0;
  return {
    playerId,
    playerName,
    serverId,
    vipLevel,
    guildId: guild?.id ?? 0,
    guildName: guild?.name ?? '',
    ...avatarLookOf(player),
    clothingRefIds: [...outfitOf(player)],
    hostility: atkCount > 0,
    atkCount,
  };
}

export const teamVO = (player: Player, team: number, partners: readonly number[]): MessageBody<CmdInvestTeamVO> => ({
  id: teamIdOf(player, team),
  talents: partners.map((talentId) => ({ talentId, operate: partnerStrength(player, talentId) })),
});

/** Message data about a map point, for the client of `viewer`. Only the id if no player holds the point. */
export function pointVO(viewer: Player, refId: number): MessageBody<CmdInvestPointVO> {
  const hold = warOf(viewer).holds[refId];
  if (!hold) return { refId };
  const player = requirePlayer(viewer.world, hold.player);
  const { team, partners, coin } = hold;
  return { refId, playerInfo: investPlayerVO(viewer, player), teamInfo: teamVO(player, team, partners), coin };
}

/** Id of the item that a map point produces. If the design table lists several items, only the first is used. */
export const pointItemId = (refId: number): number =>
  parseRewards(InvestRefMgr.it.getPointRef(refId)?.output)[0]?.id ?? 0;
const yielded = (refId: number, count: number) => (count > 0 ? [itemVO({ id: pointItemId(refId), count })] : []);

/** Message data about the goods produced at the map points that the player holds. */
export function pointOutputVOs(player: Player): MessageBody<CmdInvestOutputVO>[] {
  return Object.entries(warOf(player).holds)
    .filter(([, hold]) => hold.player === player.id)
    .map(([id, { last, goods }]) => ({
      refId: Number(id),
      lastOutputTime: last,
      totalReward: yielded(Number(id), goods),
    }));
}

/** Message data about the player's partners in the guild war. `some` limits the list to these partner ids. */
export function warPartnerVOs(player: Player, some?: readonly number[]): MessageBody<CmdInvestTalentVO>[] {
  const { teams } = fighterOf(player);
  const holds = Object.entries(warOf(player).holds).filter(([, hold]) => hold.player === player.id);
  return (some ?? talentsOf(player).map(({ talentRefId }) => talentRefId!)).map((talentId) => {
    const { count: atkCount, since: startResetTime } = attacksLeftOf(player, talentId);
    const team = Object.keys(teams).find((id) => teams[Number(id)]!.includes(talentId));
    const point = holds.find(([, { partners }]) => partners.includes(talentId));
    return {
      talentId,
      atkCount,
      startResetTime,
      operate: partnerStrength(player, talentId),
      level: talentOf(player, talentId)?.level ?? 0,
      pointId: Number(point?.[0] ?? 0),
      teamId: team ? teamIdOf(player, Number(team)) : 0,
    };
  });
}

export function cityVOs(player: Player): MessageBody<CmdInvestCityVO>[] {
  const { weather } = warOf(player);
  return InvestRefMgr.it.getCityRefs().map(({ refId: cityId }) => ({
    cityId,
    weatherId: weather[cityId]?.id ?? 0,
    weatherStartTime: weather[cityId]?.start ?? 0,
    blessing: townConditionsOf(player, cityId).blessing,
  }));
}

export function battleVO(viewer: Player, battle: Battle): MessageBody<CmdInvestBattleLogVO> {
  const { attacker, holder, ...fight } = battle;
  const [atkInfo, defInfo] = [attacker, holder].map((id) => investPlayerVO(viewer, requirePlayer(viewer.world, id)));
  return { ...fight, atkInfo, defInfo };
}

/** Message data about an entry in a player's log of map points. */
export function holdingEntryVO(viewer: Player, entry: HoldingEntry): MessageBody<CmdInvestLogVO> {
  const { other, goods = 0, ...line } = entry;
  return {
    ...line,
    cityId: InvestRefMgr.it.getPointCityId(entry.pointId),
    output: yielded(entry.pointId, goods),
    ...(other && { otherPlayer: investPlayerVO(viewer, requirePlayer(viewer.world, other)) }),
  };
}

/** Sends a broadcast to online `players` who have opened the guild war, except the player who caused it. */
export function broadcastToOthers<C extends BcCode>(
  { id }: Player,
  players: readonly Player[],
  code: C,
  body: (one: Player) => MessageBody<Bc<C>>,
): void {
  for (const one of players) {
    if (one.isOnline && one.id !== id && fighterOf(one).isListening) one.tell(code, body(one));
  }
}

/** Broadcasts the new state of map points. Players who were attacked also receive the results of their battles. */
export function broadcastPoints(by: Player, points: readonly number[], battles: readonly Battle[] = []): void {
  const { clock } = by.world;
  // While the server catches up on missed minutes, broadcast only battles. Afterwards, it broadcasts all map points.
  if (clock.now() + MINUTE <= clock.present && battles.length === 0) return;
  broadcastToOthers(by, playersInArea(by), CmdCode.InvestPointBc, (one) => ({
    vos: points.map((id) => pointVO(one, id)),
    // Send the battle only to the defender, whose client then lists the attacker as an enemy.
    battleLogs: battles.filter(({ holder }) => holder === one.id).map((battle) => battleVO(one, battle)),
    outputInfos: pointOutputVOs(one).filter(({ refId }) => points.includes(refId!)),
  }));
}
