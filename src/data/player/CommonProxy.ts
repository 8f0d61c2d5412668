import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { SysLog } from '#framework/log/loggers';
import { request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Event at a full hour, with that hour in server time: 0 at midnight. */
    [CmdCode.HourRefreshBc]: number;
    /** Event after `CommonProxy` has saved a text on the server, with the key of the text. */
    [CmdCode.PlayerAppendInfoSave]: string;
  }
}

/** Keys of texts that features save with `CommonProxy`. Some features declare their keys themselves. */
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

/** Key-value store on the server that all features share, for settings and for what the player has already seen. */
export class CommonProxy extends StateProxy<Map<string, string>> {
  static override readonly NAME: string = 'CommonProxy';
  declare static readonly re: CommonProxy;

  protected fresh(): Map<string, string> {
    return new Map();
  }

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.HourRefreshBc, this, ({ hour }) => void this.beginHour(hour));
  }

  /** Syncs the server time before notifying listeners: the device's clock may still show the previous day. */
  private async beginHour(hour: number): Promise<void> {
    await syncServerTime().catch(() => {});
    AppFacade.it.eventAll(CmdCode.HourRefreshBc, hour);
  }

  sendPlayerAppendInfo = () =>
    request(CmdCode.PlayerAppendInfo, null, ({ appends }) => {
      for (const { key, value } of appends) this.state.set(key, value);
    });

  /** Saves a text on the server. If `quiet` is true, no loading overlay is shown. */
  async sendPlayerAppendInfoSave(key: string, value: string, quiet = false): Promise<void> {
    await SocketMgr.it.send(CmdCode.PlayerAppendInfoSave, { append: { key, value } }, quiet);
    this.state.set(key, value);
    AppFacade.it.eventAll(CmdCode.PlayerAppendInfoSave, key);
  }

  getValue(key: string): string | null {
    return this.state.get(key) ?? null;
  }

  getJson<T = any>(key: string): T | null;
  getJson<T>(key: string, fallback: T): T;
  getJson(key: string, fallback: unknown = null): unknown {
    const text = this.state.get(key);
    if (!text) return fallback;
    try {
      return JSON.parse(text);
    } catch (error) {
      SysLog.error(`the saved value of ${key} is not valid JSON`, error);
      return fallback;
    }
  }

  /** Whether `markDay` wasn't called for this key today. Used for badges and popups that appear once a day. */
  getIsDayFirst(key: string): boolean {
    const text = this.state.get(key);
    return text === undefined || (text !== '' && !TimerUtils.isToday(Number(text)));
  }

  markDay(key: string): void {
    if (this.getIsDayFirst(key)) void this.sendPlayerAppendInfoSave(key, `${TimerUtils.serverTime}`, true);
  }
}
