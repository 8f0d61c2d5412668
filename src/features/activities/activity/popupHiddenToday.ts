import { PlayerProxy } from '#data/player/PlayerProxy';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { SysLog } from '#framework/log/loggers';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { ToggleSetting } from '#kit/cell/TickBox';

const { ACTIVITY_PUMP_SELECT } = TEMP_DATA_KEY;

/** Returns for each popup when the player last hid it for the rest of the day. The keys are the popups' names. */
function readHiddenPopups(): Readonly<Record<string, string>> {
  try {
    return JSON.parse(PlayerProxy.re.getTempData(ACTIVITY_PUMP_SELECT) || '{}');
  } catch (error) {
    SysLog.error(`the saved value of ${ACTIVITY_PUMP_SELECT} is not valid JSON`, error);
    return {};
  }
}

/** "Don't show again today" setting of a view, saved on the server under a key of its own. */
export const hiddenTodayByKey = (mark: string): ToggleSetting => ({
  get: () => TimerUtils.isToday(Number(PlayerProxy.re.getTempData(mark) || 0)),
  set: (on) => PlayerProxy.re.sendPlayerSaveTempData(mark, on ? `${TimerUtils.serverTime}` : ''),
});

/** "Don't show again today" setting of a popup, saved on the server by the popup's name. */
export const popupHiddenToday = (name: string): ToggleSetting => ({
  get: () => TimerUtils.isToday(Number(readHiddenPopups()[name] || 0)),
  set(on) {
    const all = { ...readHiddenPopups(), [name]: on ? `${TimerUtils.serverTime}` : '' };
    return PlayerProxy.re.sendPlayerSaveTempData(ACTIVITY_PUMP_SELECT, JSON.stringify(all));
  },
});
