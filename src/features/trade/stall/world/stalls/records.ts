import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  type CmdKFStallBattleReport,
  type CmdKFStallEnemyInfo,
  type CmdKFStallTip,
  CmdRedPointType,
} from '#protocol/net';
import { definePlayerState } from '#world/kit/defineState';
import { avatarLookOf, publicProfile } from '#world/kit/people';
import { defineServerBadge } from '#world/kit/redPoints';
import type { Player } from '#world/Player';
import { isGuildStall, isNightStall } from './holdings';

/** Report of an attack on a stall, saved for the attacker and the defender. `defender` is 0 for guards. */
export interface AttackReport {
  readonly stall: number;
  readonly attacker: number;
  readonly defender: number;
  readonly win: boolean;
  readonly loot: number;
  /** Defenders' health in percent (`left`, `lost`), and number of a guild stall's stars (`stars`, `starsLost`). */
  readonly left: number;
  readonly lost: number;
  readonly stars: number;
  readonly starsLost: number;
  readonly time: number;
}

/** Event at one of the player's stalls that the client hasn't shown yet. */
interface StallEvent {
  readonly stall: number;
  /** True if the team's time at the stall is over. Missing if the event is an attack. */
  readonly end?: boolean;
  readonly win?: boolean;
  readonly attacker?: number;
  readonly total: number;
  /** Income without the coins that an attacker took. `total` is the whole income. */
  readonly kept: number;
  readonly left?: number;
  readonly lost?: number;
  readonly time: number;
}

const MAX_ENTRIES = 60;

const memory = definePlayerState('stallRecords', () => ({
  reports: [] as AttackReport[],
  tips: [] as StallEvent[],
  /** Number of attacks by each rival, and whether the rival's latest attack was on the night market. */
  enemies: {} as Record<number, { count: number; isNight: boolean }>,
  isNews: false,
}));

const unreadBadge = defineServerBadge(CmdRedPointType.Stall, (player) => memory(player).isNews);

/** Adds a report to the player's history. If the player was attacked, lights a badge and saves the rival. */
export function saveAttackReport(player: Player, report: AttackReport): void {
  if (player.isNeighbour) return;
  const own = memory(player);
  own.reports = [report, ...own.reports].slice(0, MAX_ENTRIES);
  if (report.defender !== player.id) return;
  own.isNews = true;
  const known = own.enemies[report.attacker];
  own.enemies[report.attacker] = { count: (known?.count ?? 0) + 1, isNight: isNightStall(report.stall) };
  if (!known) player.tell(CmdCode.KfStallEnemyListBc, { enemies: stallAttackerIds(player) });
  unreadBadge.tell(player);
}

/** Saves an event until the player's client has shown it. */
export function addStallEvent(player: Player, tip: StallEvent): void {
  if (player.isNeighbour) return;
  const own = memory(player);
  own.tips = [tip, ...own.tips].slice(0, MAX_ENTRIES);
}

/** Returns the events that the client hasn't shown yet, and deletes them. */
export function takeStallEvents(player: Player): MessageBody<CmdKFStallTip>[] {
  const own = memory(player);
  const { tips } = own;
  own.tips = [];
  return tips.map(({ stall, attacker = 0, total, kept, left, lost, ...tip }) => {
    const by = player.world.players.get(attacker);
    return {
      ...tip,
      stallRefId: stall,
      isKuaFu: isNightStall(stall),
      totalCount: total,
      count: kept,
      surHpPercent: left,
      decHpPercent: lost,
      atkPlayerId: attacker,
      atkPlayerName: by?.record.nickname,
      atkServerId: by?.record.serverId,
    };
  });
}

/** Returns the player's reports of attacks on stalls, and marks them as read. */
export function readAttackReports(player: Player): MessageBody<CmdKFStallBattleReport>[] {
  const own = memory(player);
  own.isNews = false;
  unreadBadge.tell(player);
  return own.reports.map(({ stall, attacker, defender, win, loot, left, lost, stars, starsLost, time }) => {
    const [atk, def] = [attacker, defender].map((id) => player.world.players.get(id));
    return {
      isKf: isNightStall(stall),
      stallRefId: stall,
      isGuild: isGuildStall(stall),
      win,
      rewardCount: loot,
      time,
      atkPId: attacker,
      atkSId: atk?.record.serverId,
      atkName: atk?.record.nickname,
      defPId: defender,
      defSId: (def ?? atk)?.record.serverId,
      defName: def?.record.nickname ?? '看摊的伙计',
      atkAvatar: atk && avatarLookOf(atk).avatar,
      defAvatar: def && avatarLookOf(def).avatar,
      surHpPercent: left,
      decHpPercent: lost,
      surStars: stars,
      decStars: starsLost,
    };
  });
}

/** Ids of all players who have ever attacked the player's stalls. */
export const stallAttackerIds = (player: Player): number[] => Object.keys(memory(player).enemies).map(Number);

/** Profile of a rival, with the number of attacks on the player's stalls. */
export function stallEnemyInfo(player: Player, enemy: Player): MessageBody<CmdKFStallEnemyInfo> {
  const { playerId, serverId, nickname, guildName, vipLevel } = publicProfile(enemy);
  const { count = 0, isNight: isKuaFu = false } = memory(player).enemies[enemy.id] ?? {};
  const { avatar } = avatarLookOf(enemy);
  return { playerId, serverId, playerName: nickname, guildName, vipLevel, avatar, count, isKuaFu };
}
