import { ResultCodeRefMgr } from '#data/ref/tables/CommonRefs';
import { Markup } from '#engine/text/markup';
import { Hour, Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseProxy } from '#framework/facade/BaseProxy';
import type { Command, Notification } from '#framework/facade/Notification';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { retryRequest } from '#framework/net/retryRequest';
import { TimerManager } from '#framework/time/TimerManager';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { SdkUtil, statisticsOf } from './sdk/SdkUtil';

/** A refusal that the player need not hear of. */
const SILENT = 1000;

const daily: Readonly<Record<number, (proxy: BaseProxy) => void | Promise<void>>> = {
  0: (proxy) => proxy.dealOClock(),
  5: (proxy) => proxy.deal5Clock(),
};

/** By so much the clock of a device may be behind the server's. */
const BEHIND = 10 * Second;

/** What concerns the whole game: the days that begin, and requests that the server refuses. */
export class GameCmd implements Command {
  /** Ends when every proxy has what the new day brings, or can't have it. */
  static newDay: Promise<unknown> = Promise.resolve();
  static readonly names = [CmdCode.HourRefreshBc, VZNotifyName.NetError, VZNotifyName.SDK_Submit_Player_Data];

  execute({ name, body, type }: Notification): void {
    if (name === VZNotifyName.NetError) onNetError(body, type);
    else if (name === VZNotifyName.SDK_Submit_Player_Data) SdkUtil.it.submitPlayerData(statisticsOf(body));
    else onHourRefresh(body);
  }
}

/** Whoever hears of a new day reads the clock: by that, too, it has begun. */
function reach(hour: number): void {
  const { serverTime } = TimerUtils;
  const next = serverTime - (serverTime % Hour) + Hour;
  const isNext = next - serverTime <= BEHIND && TimerUtils.serverDate(next).getUTCHours() === hour;
  if (isNext) TimerManager.instance.syncTime(next);
}

function onHourRefresh(hour: number): void {
  reach(hour);
  const refresh = daily[hour];
  if (!refresh) return;
  const news = AppFacade.it.allProxies.map(async (proxy) => {
    try {
      // At midnight everybody asks at once: what a busy server refuses then, it may answer soon.
      await retryRequest(async () => refresh(proxy), 2);
    } catch (error) {
      GameLog.error('hour', hour, proxy.proxyName, error);
    }
  });
  GameCmd.newDay = Promise.all(news);
}

/** The table's tip speaks for a code; where it leaves a place, or has none, the server's own text does. */
function onNetError(code: number, text: string | undefined): void {
  if (code === SILENT) return;
  const { tip } = ResultCodeRefMgr.it.getResultCodeRefById(code)!;
  gameHooks.showTips(tip && !tip.includes('{0}') ? Markup.ours(tip) : text || Language.w70 + code);
}
