import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumbers } from '#data/ref/constants';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { Day } from '#framework/constants';
import { PlatformType } from '#framework/enums/platform';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { Global } from '#framework/util/Global';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { runIdleCallbacks } from '#framework/view/whenIdle';
import { CmdCode } from '#protocol/codes';
import type { CmdFuncOpenInfo } from '#protocol/net';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [CmdCode.FuncOpenBc]: readonly number[];
    [CmdCode.FuncCloseBc]: readonly number[];
    /** Sent when game features have unlocked, with their ids. */
    [NotifyName.FUC_OPEN_NEW]: readonly number[];
  }
}

const FORBIDDEN: Readonly<Record<string, string>> = {
  [PlatformType.ANDROID]: 'auditServerForbidFuncForAndroid',
  [PlatformType.IOS]: 'auditServerForbidFuncForIos',
};

/** Game features that are unlocked for the player, with the times at which they unlocked. */
export class FuncOpenProxy extends BaseProxy {
  static override readonly NAME: string = 'FuncOpenProxy';
  declare static readonly re: FuncOpenProxy;

  private readonly openTimes = new Map<number, number>();
  /**
   * Ids of the game features that were already announced, by player id. Kept after logout, so that no feature is
   * announced twice.
   */
  private readonly announced = new Map<number, Set<number>>();
  private forbidIdList: readonly number[] | null = null;

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.FuncOpenBc, this, ({ openTime }) => {
      const ids = this.keep(openTime);
      AppFacade.it.tell(NotifyName.FUC_OPEN_NEW, ids);
      AppFacade.it.tell(CmdCode.FuncOpenBc, ids);
    });
    SocketMgr.it.on(CmdCode.FuncCloseBc, this, ({ refId }) => this.lock(refId));
  }

  override clear(): void {
    this.openTimes.clear();
  }

  sendFuncOpenList = () =>
    request(CmdCode.FuncOpenList, null, ({ openTime }) => {
      const unlocked = this.keep(openTime);
      // Temporary game features may have ended while the client was disconnected.
      const ended = this.openIdList.filter((id) => !unlocked.includes(id));
      if (ended.length > 0) this.lock(ended);
    });

  private lock(ids: readonly number[]): void {
    for (const id of ids) this.openTimes.delete(id);
    AppFacade.it.tell(CmdCode.FuncCloseBc, ids);
  }

  get openIdList(): number[] {
    return [...this.openTimes.keys()].sort((a, b) => a - b);
  }

  isOpen(id: number): boolean {
    return this.openTimes.has(id);
  }

  /** Time in milliseconds at which the game feature unlocked, or 0 if it is locked. */
  getOpenTime(id: number): number {
    return this.openTimes.get(id) ?? 0;
  }

  /** Remaining time of a temporary game feature in milliseconds; 0 if it has ended or has no time limit. */
  getFuncLackTime(id: number): number {
    const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(id);
    return row ? Math.max(0, this.getOpenTime(id) + row.timeDays * Day - TimerUtils.serverTime) : 0;
  }

  isFuncOpen(id: number): boolean {
    return this.getFuncLackTime(id) > 0;
  }

  /** Whether the game feature is hidden from the reviewers of an app store. */
  isForbidId(id: number): boolean {
    if (!GlobalData.player.isAuditServer) return false;
    this.forbidIdList ??= getConstantRefNumbers(FORBIDDEN[Global.platformName] ?? '');
    return this.forbidIdList.includes(id);
  }

  /**
   * Stores when game features unlocked and returns their ids. Leaves out features that are hidden from app store
   * reviewers.
   */
  private keep(infos: readonly CmdFuncOpenInfo[]): number[] {
    const allowed = infos.filter(({ refId }) => !this.isForbidId(refId));
    for (const { refId, openTime } of allowed) this.openTimes.set(refId, longToNumber(openTime));
    return allowed.map(({ refId }) => refId);
  }

  /** Opens dialogs that were postponed while the player was busy, such as announcements of unlocked game features. */
  showWaitingDialog(): void {
    runIdleCallbacks();
  }

  /**
   * Returns the game features that have an announcement dialog but weren't announced to the player yet, and marks them
   * as announced.
   */
  toAnnounce(ids: readonly number[]): number[] {
    const { playerId } = GlobalData.player;
    const told = this.announced.get(playerId) ?? new Set();
    this.announced.set(playerId, told);
    const news = [...new Set(ids)].filter(
      (id) => !told.has(id) && FunctionOpenRefMgr.it.getFunctionOpenRefById(id)?.dialog,
    );
    for (const id of news) told.add(id);
    return news;
  }
}
