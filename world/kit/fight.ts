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

/** Partner or enemy in a battle. The keys of `attributes` are values of `eAttributeType`. */
export interface Fighter {
  readonly talentRefId: number;
  readonly name: string;
  readonly level: number;
  readonly star?: number;
  readonly order?: number;
  readonly attributes: ReadonlyMap<number, number>;
  /** Skill that is used once, when the fighter enters the battle. */
  readonly skill?: RowOf<typeof skillConfigRef>;
  /**
   * Hit points that are left from an earlier battle; texts of the game call them "patience". If omitted, the fighter
   * starts with all hit points.
   */
  readonly hp?: number;
}

/** Player or enemy in a battle, with a line-up of fighters. */
export interface Team {
  readonly player: MessageBody<BattlePlayerInfo>;
  /** Fighters in the order in which they enter the battle. */
  readonly fighters: readonly Fighter[];
}

const { minAtk, maxAtk, maxHp, crit, def, damageAdd, damageDel, blDamageAdd, blDamageDel } = eAttributeType;

const MOST_ROUNDS = 60;
/** Damage factor of each attack: with 3, equal teams fight for about four rounds. `WHOLE` stands for 100%. */
const DAMAGE_FACTOR = 3;
const WHOLE = 10_000;
const MIN_DAMAGE_RATIO = 1000;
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

  /** Current values of the fighter for the battle report. */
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
    const ratio = Math.max(MIN_DAMAGE_RATIO, WHOLE + more) * (isCrit ? 2 : 1);
    const damage = Math.max(1, Math.floor((DAMAGE_FACTOR * argument * ratio) / WHOLE));
    const left = Math.max(0, rival.hp - damage);
    return { atkId: this.id, defId: rival.id, damage, crit: isCrit, defAfterHp: left, defMaxHp: rival.maxHp };
  }

  /**
   * Applies the effects of a skill to the fighter's attack and hit points. Both stay at 1 or more, so that a skill
   * can't defeat a fighter.
   */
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

const firstUndefeated = (team: readonly Combatant[]): Combatant | undefined => team.find(({ hp }) => hp > 0);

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

/** Simulates a battle between two teams. `own` wins if only its fighters are left after at most 60 rounds. */
export function fight(own: Team, other: Team, random: () => number = Math.random): MessageBody<CmdBattleResultInfo> {
  const ours = own.fighters.map((fighter, i) => new Combatant(1 + i, fighter, false));
  const theirs = other.fighters.map((fighter, i) => new Combatant(101 + i, fighter, true));
  const before = [ours, theirs].map((team) => team.map((one) => one.info()));
  const reportInfo: MessageBody<BattleReportInfo>[] = [];
  const introduced = new Set<Combatant>();
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const [we, they] = [firstUndefeated(ours), firstUndefeated(theirs)];
    if (!we || !they) break;
    if (!introduced.has(we)) reportInfo.push(...cast(we, ours, they));
    if (!introduced.has(they)) reportInfo.push(...cast(they, theirs, we));
    introduced.add(we).add(they);
    const atkInfo = [we.strike(they, random), they.strike(we, random)];
    they.hp = Number(atkInfo[0]!.defAfterHp);
    we.hp = Number(atkInfo[1]!.defAfterHp);
    reportInfo.push({ reportType: ReportType.atk, atkInfo });
  }
  // Line-ups for the battle report: all values are those from the start of the battle, except for the hit points that
  // are left.
  const [selfLineup, enemyLineup] = [ours, theirs].map((team, side) => ({
    player: [own, other][side]!.player,
    talent: before[side]!.map((info, i) => ({ ...info, curHp: Math.min(team[i]!.hp, Number(info.maxHp)) })),
  }));
  return {
    isVictory: !firstUndefeated(theirs) && firstUndefeated(ours) !== undefined,
    selfLineup: selfLineup!,
    enemyLineup: enemyLineup!,
    reportInfo,
  };
}
