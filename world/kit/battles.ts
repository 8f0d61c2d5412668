import { enemyRef } from '#features/partners/fight/tables';
import { skillIdOf, skillLevel } from '#features/partners/talent/SkillRules';
import * as strength from '#features/partners/talent/StrengthRules';
import type { Talent } from '#features/partners/talent/TalentRules';
import { skillConfigRef, talentRef } from '#features/partners/talent/tables';
import { eAttributeType } from '#framework/enums/talents';
import type { MessageBody } from '#protocol/message';
import { type BattlePlayerInfo, CmdBattleResultInfo, CmdTalentSkillType } from '#protocol/net';
import type { Player } from '../Player';
import { outfitOf } from './clothes';
import { definePlayerState } from './defineState';
import { type Fighter, fight, type Team } from './fight';
import { lineUpOf, partnerAttributesOf, powerOf } from './partners';
import { publicProfile } from './people';
import { recordAction } from './recordAction';
import { loadRows } from './tables';

const { minAtk, maxAtk, minHp, maxHp } = eAttributeType;
export const MAX_BATTLE_REPORTS = 20;
const { battleSkill } = CmdTalentSkillType;

const enemies = loadRows(enemyRef);
const skills = loadRows(skillConfigRef);
const partnerRows = loadRows(talentRef);

function fighterOf(player: Player, talent: Talent): Fighter {
  const { talentRefId = 0, level = 1, star = 0, order = 0 } = talent;
  return {
    talentRefId: talentRefId!,
    name: partnerRows.get(talentRefId!)?.name ?? '',
    level: level!,
    star: star!,
    order: order!,
    attributes: partnerAttributesOf(player, talentRefId!),
    skill: skills.get(skillIdOf(talentRefId!, battleSkill), skillLevel(talent, battleSkill)),
  };
}

function playerOf(player: Player, power: number): MessageBody<BattlePlayerInfo> {
  const { playerId, nickname, identityRefId, serverId, guildName, playerPersonality } = publicProfile(player);
  const clothingRefId = [...outfitOf(player)];
  return { playerId, nickname, identityRefId, serverId, guildName, playerPersonality, clothingRefId, power };
}

/** Creates a battle team from a player's line-up or the given partners. `power` replaces the partners' total power. */
export function teamOf(player: Player, talents: readonly Talent[] = lineUpOf(player), power?: number): Team {
  const own = talents.reduce((sum, { talentRefId }) => sum + powerOf(player, talentRefId!), 0);
  return { player: playerOf(player, power ?? own), fighters: talents.map((talent) => fighterOf(player, talent)) };
}

/** Returns `team` with the total attack and hit points of `other`, times the ratio of the teams' power. */
export function scaleTeam(team: Team, other: Team): Team {
  const sum = ({ fighters }: Team, type: number): number =>
    fighters.reduce((all, { attributes }) => all + (attributes.get(type) ?? 0), 0);
  const ratio = Number(team.player.power) / Math.max(1, Number(other.player.power));
  const shares = new Map(
    [minAtk, maxAtk, minHp, maxHp].map((type) => [type, (ratio * sum(other, type)) / Math.max(1, sum(team, type))]),
  );
  const fighters = team.fighters.map((fighter) => ({
    ...fighter,
    hp: fighter.hp && Math.ceil(fighter.hp * (shares.get(maxHp) ?? 1)),
    attributes: new Map(
      [...fighter.attributes].map(([type, value]) => [type, Math.ceil(value * (shares.get(type) ?? 1))]),
    ),
  }));
  return { ...team, fighters };
}

/** Creates a battle team from a group of enemies in the table `EnemyRef`. */
export function enemyTeam(group: number): Team {
  const rows = enemies.filter(({ groupId }) => groupId === group);
  const [first] = rows;
  return {
    player: { nickname: first?.title, power: first?.recommendPower, figure: String(first?.talentId ?? '') },
    fighters: rows.map(({ talentId: talentRefId, title: name, level }) => ({
      talentRefId,
      name,
      level,
      attributes: strength.partnerAttributes({ talentRefId, level }, []),
    })),
  };
}

interface Memory {
  last: number;
  /**
   * Latest battle reports, each encoded as a message in base64 to keep saved worlds small. Older saves still contain
   * plain objects.
   */
  reports: { readonly id: number; readonly of?: string; readonly result: string | MessageBody<CmdBattleResultInfo> }[];
}

const memory = definePlayerState<Memory>('battles', () => ({ last: 0, reports: [] }));

/** Saves a battle report for replays, and returns its id. Keeps the latest 20 reports of each list, named by `of`. */
export function saveBattleReport(player: Player, result: MessageBody<CmdBattleResultInfo>, of = ''): number {
  const own = memory(player);
  const id = ++own.last;
  const alike = own.reports.filter((one) => (one.of ?? '') === of);
  const gone = alike.length < MAX_BATTLE_REPORTS ? null : alike[0];
  const message = Buffer.from(CmdBattleResultInfo.encode(result).finish()).toString('base64');
  own.reports = [...own.reports.filter((one) => one !== gone), { id, of, result: message }];
  return id;
}

/** Result of one of the player's latest battles; undefined if it was deleted. */
export function battleReportOf(player: Player, id: number): MessageBody<CmdBattleResultInfo> | undefined {
  const result = memory(player).reports.find((report) => report.id === id)?.result;
  return typeof result === 'string' ? CmdBattleResultInfo.decode(Buffer.from(result, 'base64')) : result;
}

/** Simulates a battle of the player's line-up against `other`. Saves the report, and counts the battle for tasks. */
export function fightBattle(player: Player, other: Team, own = teamOf(player)): MessageBody<CmdBattleResultInfo> {
  const result = fight(own, other);
  saveBattleReport(player, result);
  recordAction(player, 'battle');
  return result;
}

const MAX_SIMULATIONS = 50;

/** Simulates a battle whose winner is already decided: repeats the simulation until the result is `isVictory`. */
export function fightWithOutcome(
  isVictory: boolean,
  player: Player,
  own: Team,
  other: Team,
): MessageBody<CmdBattleResultInfo> {
  const rival = scaleTeam(other, own);
  let result = fight(own, rival);
  for (let i = 1; i < MAX_SIMULATIONS && result.isVictory !== isVictory; i++) result = fight(own, rival);
  saveBattleReport(player, result);
  recordAction(player, 'battle');
  return result;
}
