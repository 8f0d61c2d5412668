import { clock } from '#engine/Clock';
import { Second } from '../constants';
import { NetRefusal } from './NetRefusal';

const PAUSE = 10 * Second;

/**
 * Asks for what she has just won or paid for, until the server tells: nothing else would ask again before her next
 * login. Who has lost the line, or left, is told everything anew.
 */
export async function insist(ask: () => Promise<unknown>): Promise<void> {
  try {
    await ask();
  } catch (reason) {
    if (!(reason instanceof NetRefusal)) throw reason;
    if (reason.result !== 0) clock.once(PAUSE, ask, insist, [ask]);
  }
}
