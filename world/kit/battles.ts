import { enemyRef } from '#features/partners/fight/tables';
import { skillIdOf, skillLevel } from '#features/partners/talent/SkillRules';
import * as strength from '#features/partners/talent/StrengthRules';
import type { Talent } from '#features/partners/talent/TalentRules';
import { skillConfigRef, talentRef } from '#features/partners/talent/tables';
import { eAttributeType } from '#framework/enums/talents';
import type { Body } from '#protocol/message';
import { type BattlePlayerInfo, CmdBattleResultInfo, CmdTalentSkillType } from '#protocol/net';
import type { Player } from '../Player';
import { outfitOf } from './clothes';
import { definePlayerState } from './defineState';
import { type Fighter, fight, type Team } from './fight';
import { attributesOf, lineUpOf, powerOf } from './partners';
import { publicProfile } from './people';
import { recordAction } from './recordAction';
import { loadRows } from './tables';

const { minAtk, maxAtk, minHp, maxHp } = eAttributeType;
export const MOST_REPORTS = 20;
const { battleSkill } = CmdTalentSkillType;

const enemies = loadRows(enemyRef);
const skills = loadRows(skillConfigRef);
const people = loadRows(talentRef);

// Who fights

function fighterOf(player: Player, talent: Talent): Fighter {
  const { talentRefId = 0, level = 1, star = 0, order = 0 } = talent;
  return {
    talentRefId: talentRefId!,
    name: people.get(talentRefId!)?.name ?? '',
    level: level!,
    star: star!,
    order: order!,
    attributes: attributesOf(player, talentRefId!),
    skill: skills.get(skillIdOf(talentRefId!, battleSkill), skillLevel(talent, battleSkill)),
  };
}

function playerOf(player: Player, power: number): Body<BattlePlayerInfo> {
  const { playerId, nickname, identityRefId, serverId, guildName, playerPersonality } = publicProfile(player);
  const clothingRefId = [...outfitOf(player)];
  return { playerId, nickname, identityRefId, serverId, guildName, playerPersonality, clothingRefId, power };
}

/** Her line-up, or those of her partners who are sent. `power` is what they are said to be worth. */
export function teamOf(player: Player, talents: readonly Talent[] = lineUpOf(player), power?: number): Team {
  const own = talents.reduce((sum, { talentRefId }) => sum + powerOf(player, talentRefId!), 0);
  return { player: playerOf(player, power ?? own), fighters: talents.map((talent) => fighterOf(player, talent)) };
}

/** The same people, as strong beside another team as the powers of both say. */
export function beside(team: Team, other: Team): Team {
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

/** A group of `EnemyRef`. */
export function enemyTeam(group: number): Team {
  const rows = enemies.filter(({ groupId }) => groupId === group);
  const [first] = rows;
  return {
    player: { nickname: first?.title, power: first?.recommendPower, figure: String(first?.talentId ?? '') },
    fighters: rows.map(({ talentId: talentRefId, title: name, level }) => ({
      talentRefId,
      name,
      level,
      attributes: strength.attributes({ talentRefId, level }, []),
    })),
  };
}

// What became of it

interface Memory {
  last: number;
  /**
   * Each as its message, in base64: as plain data they were most of what a world writes down. Some that were saved
   * earlier still are.
   */
  reports: { readonly id: number; readonly of?: string; readonly result: string | Body<CmdBattleResultInfo> }[];
}

const memory = definePlayerState<Memory>('battles', () => ({ last: 0, reports: [] }));

/**
 * Her last battles can be watched again under the id that this gives. Where a list offers them, `of` names it: they
 * stay as long as they are on it, whatever else she fights.
 */
export function keepReport(player: Player, result: Body<CmdBattleResultInfo>, of = ''): number {
  const own = memory(player);
  const id = ++own.last;
  const alike = own.reports.filter((one) => (one.of ?? '') === of);
  const gone = alike.length < MOST_REPORTS ? null : alike[0];
  const message = Buffer.from(CmdBattleResultInfo.encode(result).finish()).toString('base64');
  own.reports = [...own.reports.filter((one) => one !== gone), { id, of, result: message }];
  return id;
}

export function reportOf(player: Player, id: number): Body<CmdBattleResultInfo> | undefined {
  const result = memory(player).reports.find((report) => report.id === id)?.result;
  return typeof result === 'string' ? CmdBattleResultInfo.decode(Buffer.from(result, 'base64')) : result;
}

/** The road of most battles: her line-up fights, the report is kept, and tasks hear of it. */
export function battle(player: Player, other: Team, own = teamOf(player)): Body<CmdBattleResultInfo> {
  const result = fight(own, other);
  keepReport(player, result);
  recordAction(player, 'battle');
  return result;
}

const TRIES = 50;

/** Where power alone decides: a battle that ends as it has to. */
export function battleWon(isVictory: boolean, player: Player, own: Team, other: Team): Body<CmdBattleResultInfo> {
  const rival = beside(other, own);
  let result = fight(own, rival);
  for (let i = 1; i < TRIES && result.isVictory !== isVictory; i++) result = fight(own, rival);
  keepReport(player, result);
  recordAction(player, 'battle');
  return result;
}
