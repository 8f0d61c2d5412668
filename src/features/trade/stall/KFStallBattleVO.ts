import { GlobalData } from '#data/player/GlobalData';
import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import type { BattlePlayerInfo, CmdBattleResultInfo, CmdKFStallBattleRspMsg } from '#protocol/net';
import { KFStallMgr } from './KFStallMgr';
import type { KFStallPointVO } from './KFStallPointVO';
import type { KFStallVO } from './KFStallVO';

type Lineup = CmdBattleResultInfo['selfLineup'];

/** What a fight left of a team. */
class KFStallFightHpVO {
  readonly InitMaxHp: number;
  readonly InitHp: number;
  readonly CurMaxHp: number;
  readonly CurHp: number;

  constructor(lineup: Lineup) {
    const sum = (key: 'startMaxHp' | 'hp' | 'maxHp' | 'curHp'): number =>
      (lineup?.talent ?? []).reduce((all, talent) => all + longToNumber(talent[key]), 0);
    this.InitMaxHp = sum('startMaxHp');
    this.InitHp = sum('hp');
    this.CurMaxHp = sum('maxHp');
    this.CurHp = sum('curHp');
  }

  get ChangeHp(): number {
    return this.CurMaxHp - this.CurHp;
  }
  /** What is left, from 0 to 1. */
  get left(): number {
    return shareOf(this.CurHp, this.CurMaxHp);
  }
  /** What the fight took, from 0 to 1. */
  get lost(): number {
    return Math.max(0, shareOf(this.InitHp, this.InitMaxHp) - this.left);
  }
  /** "1.2万 (-30%)" */
  get text(): string {
    return `${MathUtil.brief(this.CurHp)} (-${percent(this.lost)})`;
  }
}

const shareOf = (part: number, whole: number): number => (whole > 0 ? Math.min(1, Math.max(0, part / whole)) : 0);
const percent = (share: number): string => `${Math.round(100 * share)}%`;

export interface Side {
  readonly player: BattlePlayerInfo | null;
  readonly hp: KFStallFightHpVO;
}
const sideOf = (lineup: Lineup): Side => ({ player: lineup?.player ?? null, hp: new KFStallFightHpVO(lineup) });

/** An attack on the night market: its fights are shown one after the other. */
export class KFStallBattleVO {
  /** The fights that were shown so far, with both sides. */
  private readonly shown: { readonly mine: Side; readonly theirs: Side }[] = [];

  constructor(private readonly answer: CmdKFStallBattleRspMsg & { readonly operationId?: string }) {}

  /** Until the last one has closed, or somebody else takes the screen over. */
  async play(): Promise<void> {
    for (const report of this.answer.results) {
      this.show(report);
      await FightProxy.re.playReport({ type: FightType.kfStall, report, answer: this.answer });
      if (FightProxy.re.fightReport !== report) return;
    }
  }

  show({ selfLineup, enemyLineup }: CmdBattleResultInfo): void {
    this.shown.push({ mine: sideOf(selfLineup), theirs: sideOf(enemyLineup) });
  }

  get length(): number {
    return this.answer.results.length;
  }
  get isLastResult(): boolean {
    return this.shown.length >= this.length;
  }
  private get stall(): KFStallVO | undefined {
    return KFStallMgr.it.getStallVOByRefId(this.answer.stallInfo?.refId ?? 0);
  }
  /** The place is hers now. */
  get occupy(): boolean {
    return this.answer.occupy && this.rival === undefined;
  }
  /** Who took it from her while she watched how she won it. */
  get rival(): KFStallPointVO | undefined {
    const { playerId } = GlobalData.player;
    const own = this.answer.stallInfo?.teamInfos.find((place) => place.playerId === playerId);
    const holder = own && this.stall?.getInfo(own.index);
    return holder?.playerId && !holder.isMyStall ? holder : undefined;
  }
  get decRedStars(): number {
    return this.answer.decRedStars;
  }

  get current(): { readonly mine: Side; readonly theirs: Side } | undefined {
    return this.shown.at(-1);
  }

  /** Of the place that she took, in a minute. */
  get income(): number {
    return this.stall?.getRankIncome(this.stall.myInfo?.rank) ?? 0;
  }

  /** What all fights so far took of those who defended. */
  get enemyTotalDamageProp(): string {
    const sum = (key: 'ChangeHp' | 'CurMaxHp'): number =>
      this.shown.reduce((all, { theirs }) => all + theirs.hp[key], 0);
    return percent(shareOf(sum('ChangeHp'), sum('CurMaxHp')));
  }
}
