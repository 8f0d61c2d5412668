import { clock } from '#engine/Clock';
import { Second } from '../constants';
import { NetRefusal } from './NetRefusal';

const PAUSE = 10 * Second;

/**
 * Asks for what nothing else would ask for again before her next login, such as what she has just won: until the server
 * tells, or so many times. Who has lost the line, or left, is told everything anew.
 */
export async function insist(ask: () => Promise<unknown>, times = Number.POSITIVE_INFINITY): Promise<void> {
  try {
    await ask();
  } catch (reason) {
    if (!(reason instanceof NetRefusal)) throw reason;
    if (reason.result !== 0 && times > 1) clock.once(PAUSE, ask, insist, [ask, times - 1]);
  }
}
