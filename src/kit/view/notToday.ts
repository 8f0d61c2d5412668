import { GlobalData } from '#data/player/GlobalData';
import { storage } from '#framework/util/storage';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { Choice } from '../cell/TickBox';

/** "Not again today": a tick that each player sets for herself on this device, and that the next day takes away. */
export function notToday(key: string): Choice {
  const name = (): string => `notToday_${key}_${GlobalData.player.playerId}`;
  return {
    get: () => TimerUtils.isToday(Number(storage.read(name()) ?? 0)),
    set: (on) => storage.write(name(), on ? String(TimerUtils.serverTime) : '0'),
  };
}
