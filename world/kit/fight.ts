import type { RowOf } from '#data/ref/table';
import type { skillConfigRef } from '#features/partners/talent/tables';
import { eAttributeType } from '#framework/enums/talents';
import type { Body } from '#protocol/message';
import {
  type BattleAtkInfo,
  type BattlePlayerInfo,
  type BattleReportInfo,
  type BattleTalentInfo,
  type CmdBattleResultInfo,
  ReportType,
} from '#protocol/net';

/** Who takes part in a battle, with attributes as partners have them. */
export interface Fighter {
  readonly talentRefId: number;
  readonly name: string;
  readonly level: number;
  readonly star?: number;
  readonly order?: number;
  readonly attributes: ReadonlyMap<number, number>;
  /** Cast when she steps in. */
  readonly skill?: RowOf<typeof skillConfigRef>;
  /** What an earlier battle left of her patience. */
  readonly hp?: number;
}

export interface Team {
  readonly player: Body<BattlePlayerInfo>;
  /** In the order in which they step in. */
  readonly fighters: readonly Fighter[];
}

const { minAtk, maxAtk, maxHp, crit, def, damageAdd, damageDel, blDamageAdd, blDamageDel } = eAttributeType;

const MOST_ROUNDS = 60;
/** So many arguments make a round, so that equals last about four. */
const ARGUMENTS = 3;
const WHOLE = 10_000;
const LEAST_RATIO = 1000;
const ON_RIVAL = 3;
const ON_ALL = 2;

/** A fighter as the battle changes her. */
class Speaker {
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

  /** As she is now. */
  info(): Body<BattleTalentInfo> {
    const { talentRefId, name, level, star = 0, order = 0 } = this.fighter;
    const { id, isEnemy, high: atk, hp, maxHp } = this;
    return { id, talentRefId, name, level, star, order, atk, hp, maxHp, startMaxHp: maxHp, curHp: hp, isEnemy };
  }

  strike(rival: Speaker, random: () => number): Body<BattleAtkInfo> {
    const argument = this.low + Math.floor(random() * (this.high - this.low + 1));
    const more = this.of(damageAdd) + this.of(blDamageAdd) - rival.of(damageDel) - rival.of(blDamageDel);
    const chance = Math.min(WHOLE / 2, this.of(crit) - rival.of(def));
    const isCrit = random() * WHOLE < chance;
    const ratio = Math.max(LEAST_RATIO, WHOLE + more) * (isCrit ? 2 : 1);
    const damage = Math.max(1, Math.floor((ARGUMENTS * argument * ratio) / WHOLE));
    const left = Math.max(0, rival.hp - damage);
    return { atkId: this.id, defId: rival.id, damage, crit: isCrit, defAfterHp: left, defMaxHp: rival.maxHp };
  }

  /** A skill changes attack and patience, but takes nobody out. */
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

/** Of those who can still speak, the first. */
const current = (team: readonly Speaker[]): Speaker | undefined => team.find(({ hp }) => hp > 0);

function cast(caster: Speaker, own: readonly Speaker[], rival: Speaker): Body<BattleReportInfo>[] {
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
 * A duel of words: the first of both teams strike at once, round by round, and whoever has no patience left makes room
 * for the next. Who attacked has to win within sixty rounds, and with somebody left.
 */
export function fight(own: Team, other: Team, random: () => number = Math.random): Body<CmdBattleResultInfo> {
  const ours = own.fighters.map((fighter, i) => new Speaker(1 + i, fighter, false));
  const theirs = other.fighters.map((fighter, i) => new Speaker(101 + i, fighter, true));
  const before = [ours, theirs].map((team) => team.map((one) => one.info()));
  const reportInfo: Body<BattleReportInfo>[] = [];
  const introduced = new Set<Speaker>();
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
  // As they came, and with what is left of them.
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
