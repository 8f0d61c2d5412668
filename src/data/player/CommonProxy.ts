import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { SysLog } from '#framework/log/loggers';
import { SocketMgr } from '#framework/net/SocketMgr';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';

/** Keys that several features share; a feature's own stand where they are used. */
export const CommonName = {
  DiamondConsume: 'DiamondConsume',
  SoulmateMH: 'SoulmateMH',
  GlobalTalentCity: 'GlobalTalentCity',
  GuildFeastApply: 'GuildFeastApply',
  VipChargeGiftRP: 'VipChargeGiftRP',
  StochasticRecharge: 'StochasticRecharge',
  Cornucopia: 'Cornucopia',
  WxSubscribe: 'WxSubscribe',
  WxAddDesktop: 'WxAddDesktop',
  WxAddApplets: 'WxAddApplets',
  WxBindPhone: 'WxBindPhone',
  DyTreasureChangeTen: 'DyTreasureChangeTen',
} as const;

/** Small texts that any feature keeps for the player on the server, under a key of its own. */
export class CommonProxy extends BaseProxy {
  static override readonly NAME: string = 'CommonProxy';

  static get re(): CommonProxy {
    return proxyOf(this);
  }

  private readonly values = new Map<string, string>();

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.HourRefreshBc, this, ({ hour }) => AppFacade.it.eventAll(CmdCode.HourRefreshBc, hour));
  }

  override clear(): void {
    this.values.clear();
  }

  async sendPlayerAppendInfo(): Promise<void> {
    const { appends } = await SocketMgr.it.send(CmdCode.PlayerAppendInfo);
    for (const { key, value } of appends) this.values.set(key, value);
    AppFacade.it.eventAll(CmdCode.PlayerAppendInfo);
  }

  /** `quiet` leaves the screen free meanwhile. */
  async sendPlayerAppendInfoSave(key: string, value: string, quiet = false): Promise<void> {
    await SocketMgr.it.send(CmdCode.PlayerAppendInfoSave, { append: { key, value } }, quiet);
    this.values.set(key, value);
    AppFacade.it.eventAll(CmdCode.PlayerAppendInfoSave, key);
  }

  getValue(key: string): string | null {
    return this.values.get(key) ?? null;
  }

  getJson<T = any>(key: string): T | null;
  getJson<T>(key: string, fallback: T): T;
  getJson(key: string, fallback: unknown = null): unknown {
    const text = this.values.get(key);
    if (!text) return fallback;
    try {
      return JSON.parse(text);
    } catch (error) {
      SysLog.error(`${key} is no JSON`, error);
      return fallback;
    }
  }

  /** Nothing was marked under this key today. */
  getIsDayFirst(key: string): boolean {
    const text = this.values.get(key);
    return text === undefined || (text !== '' && !TimerUtils.isToday(Number(text)));
  }
}
