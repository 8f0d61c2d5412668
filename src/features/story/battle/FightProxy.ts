import { clock } from '#engine/Clock';
import { type EnemyRef, EnemyRefMgr } from '#features/partners/fight/FightRefs';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { GameLog } from '#framework/log/loggers';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { lookForCalm, whenIdle } from '#framework/view/whenIdle';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';
import type { BattleTalentInfo, CmdBattleResultInfo, CmdItemVO } from '#protocol/net';
import { FightType } from './FightType';

export interface Fight {
  readonly type: FightType;
  readonly report: CmdBattleResultInfo | null;
  /** What the player does in the fight's screens is recorded under the request that this answers. */
  readonly answer?: object;
  /** As the server sent it. None at all and an empty list differ: see `results.ts`. */
  readonly reward?: readonly CmdItemVO[] | null;
  /** For the result screens of the feast. */
  readonly custom?: readonly unknown[];
}

const PLAYBACK = ['FightLoadingView', 'FightView'] as const;
const FIGHT_VIEWS = [
  ...PLAYBACK,
  'FightWinView',
  'FightLoseView',
  'ArenaSucDialog',
  'ArenaLoseDialog',
  'KFStallWinView',
  'KFStallLoseView',
];

/** The battle that is played back, whoever fights it. */
export class FightProxy extends BaseProxy {
  static override readonly NAME: string = 'FightProxy';
  declare static readonly re: FightProxy;

  fightReport: CmdBattleResultInfo | null = null;
  fightType = FightType.default;
  fightReward: readonly CmdItemVO[] | null = null;
  customReward: readonly unknown[] = [];
  /** Of a series, from 0; -1 for a fight by itself. */
  fightIndex = -1;
  /** Who waits for the end of the fight. */
  private waiting: ((isVictory: boolean) => void) | null = null;
  /** Requests whose answer may begin a fight. */
  private asked = 0;

  /**
   * Plays a battle and shows its result. True when it was won; it answers once everything has closed, also after a skip.
   * A fight that begins meanwhile takes the screen over, and answers this one.
   */
  playReport({ type, report, answer, reward = null, custom = [] }: Fight): Promise<boolean> {
    this.end();
    this.fightType = type;
    this.fightReward = reward;
    this.customReward = custom;
    this.bindFightView(answer);
    return new Promise((resolve) => {
      this.waiting = resolve;
      this.postFightReport(report);
    });
  }

  postFightReport(report: CmdBattleResultInfo | null): void {
    this.fightReport = report;
    if (!report) GameLog.error('a fight without a report');
    else ViewMgr.it.push('FightLoadingView');
    void ViewMgr.it.idle().then(() => {
      const isOver = (): boolean => !DialogViewManager.ins().isDialogInWaiting(PLAYBACK);
      whenIdle(isOver, () => this.end(), FightProxy.NAME);
    });
  }

  bindFightView(answer: { readonly operationId?: string } = {}): void {
    if (answer.operationId) BeMgr.it.bindViews(FIGHT_VIEWS, BeTransVO.createById(answer.operationId));
  }

  private end(isVictory = this.fightReport?.isVictory ?? false): void {
    const { waiting } = this;
    this.waiting = null;
    waiting?.(isVictory);
    lookForCalm();
  }

  // Requests

  /** Holds back what would interrupt a fight, from its request to its refusal or to its end. */
  async asking<T>(send: () => Promise<T>): Promise<T> {
    this.asked++;
    try {
      return await send();
    } finally {
      // Who asked begins the fight only now.
      clock.real.frameOnce(1, {}, () => {
        this.asked--;
        lookForCalm();
      });
    }
  }

  get isRequestFight(): boolean {
    return this.asked > 0 || this.waiting !== null;
  }

  // Who fights

  /** Where both sides have somebody of that id, the own one. */
  getTalentById(id: number): BattleTalentInfo | undefined {
    const { selfLineup, enemyLineup } = this.fightReport ?? {};
    return [...(selfLineup?.talent ?? []), ...(enemyLineup?.talent ?? [])].find((talent) => talent.id === id);
  }

  isAlly(id: number): boolean {
    return this.fightReport?.selfLineup?.talent.some((talent) => talent.id === id) ?? false;
  }

  /** Design tables write the group as a text, too. */
  getEnemyList(group: number | string): EnemyRef[] {
    return EnemyRefMgr.it.getEnemyRefByGroupId(group).sort((a, b) => a.index - b.index);
  }

  override clear(): void {
    this.dispose();
  }

  /** The player left: whatever was fought for, it is not won. */
  dispose(): void {
    this.end(false);
    this.fightReport = null;
    this.fightReward = null;
    this.customReward = [];
    this.fightType = FightType.default;
  }
}
