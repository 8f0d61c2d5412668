import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumbers } from '#data/ref/constants';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { PlatformType } from '#framework/enums/platform';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { SocketMgr } from '#framework/net/SocketMgr';
import { Global } from '#framework/util/Global';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdFuncOpenInfo } from '#protocol/net';
import { IdentityProxy } from '../identity/IdentityProxy';
import { FuncOpenDialog } from './view/FuncOpenDialog';

const DAY = 86_400_000;

const FORBIDDEN: Readonly<Record<string, string>> = {
  [PlatformType.ANDROID]: 'auditServerForbidFuncForAndroid',
  [PlatformType.IOS]: 'auditServerForbidFuncForIos',
};

/** Which functions the server has opened for the player, and since when. */
export class FuncOpenProxy extends BaseProxy {
  static override readonly NAME: string = 'FuncOpenProxy';

  static get re(): FuncOpenProxy {
    return proxyOf(this);
  }

  private readonly openTimes = new Map<number, number>();
  /** Opened while the player must not be disturbed. */
  private waitingList: number[] = [];
  /** By player: nobody is told twice of the same function. */
  private readonly announced = new Map<number, Set<number>>();
  private forbidIdList: readonly number[] | null = null;

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.FuncOpenBc, this, ({ openTime }) => this.onOpened(this.keep(openTime)));
    SocketMgr.it.on(CmdCode.FuncCloseBc, this, ({ refId }) => this.onClosed(refId));
  }

  override clear(): void {
    this.openTimes.clear();
    this.waitingList = [];
  }

  async sendFuncOpenList(): Promise<void> {
    const { openTime } = await SocketMgr.it.send(CmdCode.FuncOpenList);
    this.keep(openTime);
  }

  get openIdList(): number[] {
    return [...this.openTimes.keys()].sort((a, b) => a - b);
  }

  isOpen(id: number): boolean {
    return this.openTimes.has(id);
  }

  /** 0 when it is closed. */
  getOpenTime(id: number): number {
    return this.openTimes.get(id) ?? 0;
  }

  /** Milliseconds that are left of the days for which it is open. */
  getFuncLackTime(id: number): number {
    const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(id);
    return row ? Math.max(0, this.getOpenTime(id) + row.timeDays * DAY - TimerUtils.serverTime) : 0;
  }

  isFuncOpen(id: number): boolean {
    return this.getFuncLackTime(id) > 0;
  }

  /** Hidden from those who review the edition. */
  isForbidId(id: number): boolean {
    if (!GlobalData.player.isAuditServer) return false;
    this.forbidIdList ??= getConstantRefNumbers(FORBIDDEN[Global.platformName] ?? '');
    return this.forbidIdList.includes(id);
  }

  /** The ids that count. */
  private keep(infos: readonly CmdFuncOpenInfo[]): number[] {
    const allowed = infos.filter(({ refId }) => !this.isForbidId(refId));
    for (const { refId, openTime } of allowed) this.openTimes.set(refId, longToNumber(openTime));
    return allowed.map(({ refId }) => refId);
  }

  private onOpened(ids: number[]): void {
    EventCenter.event(NotifyName.FUC_OPEN_NEW, [ids]);
    if (IdentityProxy.re.checkWaitingShow() || ViewMgr.it.getMediator('LoginView')) this.waitingList.push(...ids);
    else this.queueDialogs(ids);
    AppFacade.it.sendNotification(CmdCode.FuncOpenBc, ids);
  }

  private onClosed(ids: number[]): void {
    for (const id of ids) this.openTimes.delete(id);
    AppFacade.it.sendNotification(CmdCode.FuncCloseBc, ids);
    EventCenter.event(CmdCode.FuncCloseBc, [ids]);
  }

  /** The player has time again to hear what has opened meanwhile. */
  showWaitingDialog(): void {
    this.queueDialogs(this.waitingList.splice(0));
  }

  private queueDialogs(ids: readonly number[]): void {
    const { playerId } = GlobalData.player;
    const told = this.announced.get(playerId) ?? new Set();
    this.announced.set(playerId, told);
    for (const id of ids) {
      if (told.has(id) || !FunctionOpenRefMgr.it.getFunctionOpenRefById(id)?.dialog || !GetWayMgr.it.leads(id))
        continue;
      told.add(id);
      DialogViewManager.ins().push(FuncOpenDialog, id);
    }
  }
}
