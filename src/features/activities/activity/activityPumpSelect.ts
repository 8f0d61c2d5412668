import { PlayerProxy } from '#data/player/PlayerProxy';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { SysLog } from '#framework/log/loggers';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { Choice } from '#kit/cell/TickBox';

const { ACTIVITY_PUMP_SELECT } = TEMP_DATA_KEY;

/** When she ticked off what greets her after a login, by its name. */
function ticked(): Readonly<Record<string, string>> {
  try {
    return JSON.parse(PlayerProxy.re.getTempData(ACTIVITY_PUMP_SELECT) || '{}');
  } catch (error) {
    SysLog.error(`${ACTIVITY_PUMP_SELECT} is no JSON`, error);
    return {};
  }
}

/** "Not again today" for what keeps a mark of its own: the time at which she ticked it. */
export const notToday = (mark: string): Choice => ({
  get: () => TimerUtils.isToday(Number(PlayerProxy.re.getTempData(mark) || 0)),
  set: (on) => PlayerProxy.re.sendPlayerSaveTempData(mark, on ? `${TimerUtils.serverTime}` : ''),
});

/** "Not again today" for a greeting after the login. The server keeps it, so that it counts on all her devices. */
export const activityPumpSelect = (name: string): Choice => ({
  get: () => TimerUtils.isToday(Number(ticked()[name] || 0)),
  set(on) {
    const all = { ...ticked(), [name]: on ? `${TimerUtils.serverTime}` : '' };
    return PlayerProxy.re.sendPlayerSaveTempData(ACTIVITY_PUMP_SELECT, JSON.stringify(all));
  },
});
