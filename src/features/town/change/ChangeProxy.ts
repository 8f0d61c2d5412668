import { CommonProxy } from '#data/player/CommonProxy';
import { Minute } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { Dictionary } from '#framework/util/Dictionary';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type {
  CmdActivityRankScoreChangeBC,
  CmdChangeLogType,
  CmdChangeLogVO,
  CmdRankNotifyNextRewardVO,
  CmdRankNotifyReduceVO,
} from '#protocol/net';

/**
 * Tip about a lost rank in a contest, or about the points missing for a better reward.
 * - `isNext` 0: the player has dropped from rank `before` to rank `place`.
 * - `isNext` 1: the player needs `before` more points to reach rank `place`.
 */
export type RankTip = readonly [isNext: 0 | 1, activityId: string, before: number, place: number];

interface Known {
  readonly logs: Map<CmdChangeLogType, readonly CmdChangeLogVO[]>;
  /**
   * Waiting rank tips by activity id: `drops` about lost ranks, `nexts` about points missing for the next reward. A tip
   * about a lost rank replaces the other tip of the same contest.
   */
  readonly drops: Dictionary<CmdRankNotifyReduceVO>;
  readonly nexts: Dictionary<CmdRankNotifyNextRewardVO>;
  isShowTip: boolean;
}

/** Whether a received log entry replaces the last entry, because the server has added another gain to it. */
const replacesLast = (log: CmdChangeLogVO, last: CmdChangeLogVO | undefined): boolean =>
  last?.refId === log.refId &&
  longToNumber(log.time) - longToNumber(last.time) < Minute &&
  log.fields.slice(0, -1).join() === last.fields.slice(0, -1).join();

const readTimeKey = (type: CmdChangeLogType): string => `ChangeMsg${type}`;

/** State of the log of power and income gains, and of the tips about the player's ranks in contests. */
export class ChangeProxy extends StateProxy<Known> {
  static override readonly NAME: string = 'ChangeProxy';
  declare static readonly re: ChangeProxy;

  protected fresh(): Known {
    return { logs: new Map(), drops: new Dictionary(), nexts: new Dictionary(), isShowTip: false };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.ChangeLogBc, this, ({ type, log }) => {
      if (!log) return;
      const known = this.getInfos(type);
      const goesOn = replacesLast(log, known.at(-1));
      this.keep(type, [...(goesOn ? known.slice(0, -1) : known), log]);
    });
    handleBroadcast(CmdCode.ActivityRankScoreChangeBc, this, this.queue);
  }

  sendChangeLog = (type: CmdChangeLogType) => request(CmdCode.ChangeLog, { type }, ({ logs }) => this.keep(type, logs));

  private keep(type: CmdChangeLogType, logs: readonly CmdChangeLogVO[]): void {
    this.state.logs.set(type, logs);
    AppFacade.it.tell(NotifyName.ChangeMsg);
  }

  getInfos = (type: CmdChangeLogType): readonly CmdChangeLogVO[] => this.state.logs.get(type) ?? [];

  /** Time in milliseconds at which the player last read the log of power or income gains; 0 if never. */
  readTime = (type: CmdChangeLogType): number => CommonProxy.re.getJson(readTimeKey(type), 0);

  isNew(type: CmdChangeLogType): boolean {
    const read = this.readTime(type);
    return this.getInfos(type).some(({ time }) => longToNumber(time) > read);
  }

  async isRead(type: CmdChangeLogType): Promise<void> {
    await CommonProxy.re.sendPlayerAppendInfoSave(readTimeKey(type), `${TimerUtils.serverTime}`, true);
    AppFacade.it.tell(NotifyName.ChangeMsg);
  }

  /** Whether a tip is on the screen. Further tips wait until it closes. */
  get isShowTip(): boolean {
    return this.state.isShowTip;
  }
  set isShowTip(on: boolean) {
    this.state.isShowTip = on;
  }

  private queue({ reduces, nextRewards }: CmdActivityRankScoreChangeBC): void {
    const { drops, nexts } = this.state;
    for (const drop of reduces) {
      drops.set(drop.activityId, drop);
      nexts.remove(drop.activityId);
    }
    for (const next of nextRewards) if (!drops.has(next.activityId)) nexts.set(next.activityId, next);
    if (!this.isShowTip) this.showRankTip();
  }

  /** Returns the next rank tip and removes it from the queue. Tips about lost ranks come first. */
  getRankInfo(): RankTip | undefined {
    const { drops, nexts } = this.state;
    const [drop] = drops.values();
    if (drop) {
      drops.remove(drop.activityId);
      return [0, drop.activityId, drop.oldRank, drop.nowRank];
    }
    const [next] = nexts.values();
    if (!next) return undefined;
    nexts.remove(next.activityId);
    return [1, next.activityId, longToNumber(next.needScore), next.targetRank];
  }

  showRankTip(): void {
    if (!this.state.drops.isEmpty() || !this.state.nexts.isEmpty()) AppFacade.it.tell(NotifyName.ChangeRankTip);
  }
}
