import { clock } from '#engine/Clock';
import { type EnemyRef, EnemyRefMgr } from '#features/partners/fight/FightRefs';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { GameLog } from '#framework/log/loggers';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { runIdleCallbacks, whenIdle } from '#framework/view/whenIdle';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';
import type { BattleTalentInfo, CmdBattleResultInfo, CmdItemVO } from '#protocol/net';
import { FightType } from './FightType';

export interface Fight {
  readonly type: FightType;
  readonly report: CmdBattleResultInfo | null;
  /** Server response with the battle report. Its `operationId` links the battle's views to a tap, for analytics. */
  readonly answer?: object;
  /** Rewards as sent by the server. Null and an empty list can lead to different views, see `resultViews`. */
  readonly reward?: readonly CmdItemVO[] | null;
  /** Additional values that the result view shows for some kinds of battle, such as the income of a stall. */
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

/** Plays back the battles of all game features, and holds the data of the current battle. */
export class FightProxy extends BaseProxy {
  static override readonly NAME: string = 'FightProxy';
  declare static readonly re: FightProxy;

  fightReport: CmdBattleResultInfo | null = null;
  fightType = FightType.default;
  fightReward: readonly CmdItemVO[] | null = null;
  customReward: readonly unknown[] = [];
  /** Index of the current battle in a series of battles, starting at 0; -1 for a single battle. */
  fightIndex = -1;
  /** Resolves the promise of `playReport`; null if no battle is being played. */
  private resolveFight: ((isVictory: boolean) => void) | null = null;
  /** Number of pending requests that may start a battle. */
  private pendingRequests = 0;

  /**
   * Plays back a battle, then shows its result. Resolves to true for a victory, as soon as all views of the battle have
   * closed or another battle starts.
   */
  playReport({ type, report, answer, reward = null, custom = [] }: Fight): Promise<boolean> {
    this.end();
    this.fightType = type;
    this.fightReward = reward;
    this.customReward = custom;
    this.bindFightView(answer);
    return new Promise((resolve) => {
      this.resolveFight = resolve;
      this.postFightReport(report);
    });
  }

  postFightReport(report: CmdBattleResultInfo | null): void {
    this.fightReport = report;
    if (!report) GameLog.error('the server sent no battle report');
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
    const { resolveFight: waiting } = this;
    this.resolveFight = null;
    waiting?.(isVictory);
    runIdleCallbacks();
  }

  /**
   * Sends a request that may start a battle. Keeps `isRequestFight` true until the response, so that no popup opens
   * before the battle.
   */
  async asking<T>(send: () => Promise<T>): Promise<T> {
    this.pendingRequests++;
    try {
      return await send();
    } finally {
      // Count the request as pending for one more frame, until the caller has started the battle.
      clock.real.frameOnce(1, {}, () => {
        this.pendingRequests--;
        runIdleCallbacks();
      });
    }
  }

  get isRequestFight(): boolean {
    return this.pendingRequests > 0 || this.resolveFight !== null;
  }

  /** Finds a fighter of the current battle. Searches the player's team first, then the enemy's. */
  getTalentById(id: number): BattleTalentInfo | undefined {
    const { selfLineup, enemyLineup } = this.fightReport ?? {};
    return [...(selfLineup?.talent ?? []), ...(enemyLineup?.talent ?? [])].find((talent) => talent.id === id);
  }

  isAlly(id: number): boolean {
    return this.fightReport?.selfLineup?.talent.some((talent) => talent.id === id) ?? false;
  }

  /** Enemies with this group id, in the order in which they fight. Some design tables store the id as a string. */
  getEnemyList(group: number | string): EnemyRef[] {
    return EnemyRefMgr.it.getEnemyRefByGroupId(group).sort((a, b) => a.index - b.index);
  }

  override clear(): void {
    this.dispose();
  }

  /** Ends the battle at logout: `playReport` resolves with false. */
  dispose(): void {
    this.end(false);
    this.fightReport = null;
    this.fightReward = null;
    this.customReward = [];
    this.fightType = FightType.default;
  }
}
