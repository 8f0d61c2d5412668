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
import { collectPlayerStatistics, SdkUtil } from './sdk/SdkUtil';

/** Result code of refusals that aren't shown to the player. */
const SILENT_RESULT = 1000;

const daily: Readonly<Record<number, (proxy: BaseProxy) => void | Promise<void>>> = {
  0: (proxy) => proxy.dealOClock(),
  5: (proxy) => proxy.deal5Clock(),
};

/** Maximum delay of the game's clock, compared with the server's, that `advanceClockTo` corrects. */
const MAX_CLOCK_LAG = 10 * Second;

/** Handles notifications for the whole game: new hours and days, refused requests, statistics for the platform. */
export class GameCmd implements Command {
  /** Resolves when all proxies have finished the latest daily refresh, at midnight or 5:00, even if some failed. */
  static newDay: Promise<unknown> = Promise.resolve();
  static readonly names = [CmdCode.HourRefreshBc, VZNotifyName.NetError, VZNotifyName.SDK_Submit_Player_Data];

  execute({ name, body, type }: Notification): void {
    if (name === VZNotifyName.NetError) onNetError(body, type);
    else if (name === VZNotifyName.SDK_Submit_Player_Data) SdkUtil.it.submitPlayerData(collectPlayerStatistics(body));
    else onHourRefresh(body);
  }
}

/**
 * Sets the game's clock to the full hour that the server has just announced, if the clock is a few seconds slow. With a
 * slow clock, listeners would still see the previous day.
 */
function advanceClockTo(hour: number): void {
  const { serverTime } = TimerUtils;
  const next = serverTime - (serverTime % Hour) + Hour;
  const isNext = next - serverTime <= MAX_CLOCK_LAG && TimerUtils.serverDate(next).getUTCHours() === hour;
  if (isNext) TimerManager.instance.syncTime(next);
}

function onHourRefresh(hour: number): void {
  advanceClockTo(hour);
  const refresh = daily[hour];
  if (!refresh) return;
  const news = AppFacade.it.allProxies.map(async (proxy) => {
    try {
      // All clients send these requests at midnight: if the busy server refuses, retry once later.
      await retryRequest(async () => refresh(proxy), 2);
    } catch (error) {
      GameLog.error('hour', hour, proxy.proxyName, error);
    }
  });
  GameCmd.newDay = Promise.all(news);
}

/**
 * Shows the error message of a result code. Shows the server's own text if there is no message, or if the message
 * contains a placeholder.
 */
function onNetError(code: number, text: string | undefined): void {
  if (code === SILENT_RESULT) return;
  const { tip } = ResultCodeRefMgr.it.getResultCodeRefById(code)!;
  gameHooks.showTips(tip && !tip.includes('{0}') ? Markup.ours(tip) : text || Language.w70 + code);
}
