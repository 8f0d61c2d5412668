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

/** Total health of a team before and after a fight. */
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
  /** Share of the maximum health that is left after the fight, from 0 to 1. */
  get left(): number {
    return shareOf(this.CurHp, this.CurMaxHp);
  }
  /** Share of the maximum health that the team lost in the fight, from 0 to 1. */
  get lost(): number {
    return Math.max(0, shareOf(this.InitHp, this.InitMaxHp) - this.left);
  }
  /** Formats the remaining health with the loss in percent: "1.2万 (-30%)". */
  get text(): string {
    return `${MathUtil.brief(this.CurHp)} (-${percent(this.lost)})`;
  }
}

const shareOf = (part: number, whole: number): number => (whole > 0 ? Math.min(1, Math.max(0, part / whole)) : 0);
const percent = (share: number): string => `${Math.round(100 * share)}%`;

export interface StallFightSide {
  readonly player: BattlePlayerInfo | null;
  readonly hp: KFStallFightHpVO;
}
const sideOf = (lineup: Lineup): StallFightSide => ({
  player: lineup?.player ?? null,
  hp: new KFStallFightHpVO(lineup),
});

/** Attack on a stall of the night market. Can consist of several fights, which are shown one after another. */
export class KFStallBattleVO {
  /** Both sides of each fight that has been shown so far. */
  private readonly shown: { readonly mine: StallFightSide; readonly theirs: StallFightSide }[] = [];

  constructor(private readonly answer: CmdKFStallBattleRspMsg & { readonly operationId?: string }) {}

  /** Plays the animations of all fights. Stops early if a different battle starts on the screen. */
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
  /**
   * Whether the player has won a place at the stall and still holds it. False if a rival took it during the fight
   * animations.
   */
  get occupy(): boolean {
    return this.answer.occupy && this.rival === undefined;
  }
  /** Rival who took the newly won place from the player during the fight animations, if any. */
  get rival(): KFStallPointVO | undefined {
    const { playerId } = GlobalData.player;
    const own = this.answer.stallInfo?.teamInfos.find((place) => place.playerId === playerId);
    const holder = own && this.stall?.getInfo(own.index);
    return holder?.playerId && !holder.isMyStall ? holder : undefined;
  }
  get decRedStars(): number {
    return this.answer.decRedStars;
  }

  get current(): { readonly mine: StallFightSide; readonly theirs: StallFightSide } | undefined {
    return this.shown.at(-1);
  }

  /** Income per minute of the place that the player took. */
  get income(): number {
    return this.stall?.getRankIncome(this.stall.myInfo?.rank) ?? 0;
  }

  /** Percentage of their health that the defenders have lost in all fights so far: "60%". */
  get enemyTotalDamageProp(): string {
    const sum = (key: 'ChangeHp' | 'CurMaxHp'): number =>
      this.shown.reduce((all, { theirs }) => all + theirs.hp[key], 0);
    return percent(shareOf(sum('ChangeHp'), sum('CurMaxHp')));
  }
}
