import type { RowOf } from '#data/ref/table';
import type { skillConfigRef } from '#features/partners/talent/tables';
import { eAttributeType } from '#framework/enums/talents';
import type { MessageBody } from '#protocol/message';
import {
  type BattleAtkInfo,
  type BattlePlayerInfo,
  type BattleReportInfo,
  type BattleTalentInfo,
  type CmdBattleResultInfo,
  ReportType,
} from '#protocol/net';

/** Participant in a battle. `attributes` are by `eAttributeType`, as for partners. */
export interface Fighter {
  readonly talentRefId: number;
  readonly name: string;
  readonly level: number;
  readonly star?: number;
  readonly order?: number;
  readonly attributes: ReadonlyMap<number, number>;
  /** Cast when the fighter enters the battle. */
  readonly skill?: RowOf<typeof skillConfigRef>;
  /** Hit points ("patience" in the game) left from an earlier battle. Without it, the fighter has all. */
  readonly hp?: number;
}

export interface Team {
  readonly player: MessageBody<BattlePlayerInfo>;
  /** In the order in which they enter the battle. */
  readonly fighters: readonly Fighter[];
}

const { minAtk, maxAtk, maxHp, crit, def, damageAdd, damageDel, blDamageAdd, blDamageDel } = eAttributeType;

const MOST_ROUNDS = 60;
/** Damage factor: each round counts as three attacks, so that a battle between equals lasts about four rounds. */
const ARGUMENTS = 3;
const WHOLE = 10_000;
const LEAST_RATIO = 1000;
const ON_RIVAL = 3;
const ON_ALL = 2;

/** State of a fighter during a battle. */
class Combatant {
  private low = this.of(minAtk);
  private high = this.of(maxAtk);
  private maxHp = this.of(maxHp);
  hp = this.fighter.hp ?? this.maxHp;

  constructor(
    readonly id: number,
    readonly fighter: Fighter,
    private readonly isEnemy: boolean,
  ) {}

  of(type: number): number {
    return this.fighter.attributes.get(type) ?? 0;
  }

  /** Current values, with the field names of messages. */
  info(): MessageBody<BattleTalentInfo> {
    const { talentRefId, name, level, star = 0, order = 0 } = this.fighter;
    const { id, isEnemy, high: atk, hp, maxHp } = this;
    return { id, talentRefId, name, level, star, order, atk, hp, maxHp, startMaxHp: maxHp, curHp: hp, isEnemy };
  }

  strike(rival: Combatant, random: () => number): MessageBody<BattleAtkInfo> {
    const argument = this.low + Math.floor(random() * (this.high - this.low + 1));
    const more = this.of(damageAdd) + this.of(blDamageAdd) - rival.of(damageDel) - rival.of(blDamageDel);
    const chance = Math.min(WHOLE / 2, this.of(crit) - rival.of(def));
    const isCrit = random() * WHOLE < chance;
    const ratio = Math.max(LEAST_RATIO, WHOLE + more) * (isCrit ? 2 : 1);
    const damage = Math.max(1, Math.floor((ARGUMENTS * argument * ratio) / WHOLE));
    const left = Math.max(0, rival.hp - damage);
    return { atkId: this.id, defId: rival.id, damage, crit: isCrit, defAfterHp: left, defMaxHp: rival.maxHp };
  }

  /** Applies a skill to attack and hit points. They never fall below 1, so a skill defeats no fighter. */
  feel(effect: readonly (readonly number[])[]): void {
    const changed = (value: number, ratio: number): number =>
      Math.max(1, Math.floor((value * (WHOLE + ratio)) / WHOLE));
    for (const [type, , ratio = 0] of effect) {
      if (type === minAtk) this.low = changed(this.low, ratio);
      if (type === maxAtk) this.high = changed(this.high, ratio);
      if (type === maxHp) {
        this.maxHp = changed(this.maxHp, ratio);
        this.hp = changed(this.hp, ratio);
      }
    }
  }
}

/** The first fighter with hit points left. */
const current = (team: readonly Combatant[]): Combatant | undefined => team.find(({ hp }) => hp > 0);

function cast(caster: Combatant, own: readonly Combatant[], rival: Combatant): MessageBody<BattleReportInfo>[] {
  const { skill } = caster.fighter;
  if (!skill?.effect?.length) return [];
  const able = own.filter(({ hp }) => hp > 0);
  const targets = skill.target === ON_RIVAL ? [rival] : skill.target === ON_ALL ? able : [caster];
  for (const target of targets) target.feel(skill.effect);
  const changes = targets.map((target) => {
    const { id: targetId, atk: afterAtk, hp: afterHp, maxHp } = target.info();
    return { targetId, afterAtk, afterHp, maxHp };
  });
  const effectInfo = { casterId: caster.id, skillId: skill.id, level: skill.level, targets: changes };
  return [{ reportType: ReportType.effect, effectInfo }];
}

/**
 * Simulates a battle, a duel of words in the game. In each round, the first fighters of both teams attack at the same
 * time; the next one replaces a defeated fighter. `own` only wins if all rivals are defeated within 60 rounds, and a
 * fighter is left.
 */
export function fight(own: Team, other: Team, random: () => number = Math.random): MessageBody<CmdBattleResultInfo> {
  const ours = own.fighters.map((fighter, i) => new Combatant(1 + i, fighter, false));
  const theirs = other.fighters.map((fighter, i) => new Combatant(101 + i, fighter, true));
  const before = [ours, theirs].map((team) => team.map((one) => one.info()));
  const reportInfo: MessageBody<BattleReportInfo>[] = [];
  const introduced = new Set<Combatant>();
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const [we, they] = [current(ours), current(theirs)];
    if (!we || !they) break;
    if (!introduced.has(we)) reportInfo.push(...cast(we, ours, they));
    if (!introduced.has(they)) reportInfo.push(...cast(they, theirs, we));
    introduced.add(we).add(they);
    const atkInfo = [we.strike(they, random), they.strike(we, random)];
    they.hp = Number(atkInfo[0]!.defAfterHp);
    we.hp = Number(atkInfo[1]!.defAfterHp);
    reportInfo.push({ reportType: ReportType.atk, atkInfo });
  }
  // Both teams as they began, but with their remaining hit points.
  const [selfLineup, enemyLineup] = [ours, theirs].map((team, side) => ({
    player: [own, other][side]!.player,
    talent: before[side]!.map((info, i) => ({ ...info, curHp: Math.min(team[i]!.hp, Number(info.maxHp)) })),
  }));
  return {
    isVictory: !current(theirs) && current(ours) !== undefined,
    selfLineup: selfLineup!,
    enemyLineup: enemyLineup!,
    reportInfo,
  };
}
