import { clock } from '#engine/Clock';
import { Second } from '../constants';
import { NetRefusal } from './NetRefusal';
import { SocketMgr } from './SocketMgr';

const PAUSE = 10 * Second;
/** The last of them comes some five minutes later. */
const TIMES = 6;

/**
 * Asks for what nothing else would ask for again before her next login, such as what she has just won: until the server
 * tells, ever more seldom and so many times. Who has lost the line, or left, is told everything anew.
 */
export async function retryRequest(ask: () => Promise<unknown>, times = TIMES, pause = PAUSE): Promise<void> {
  try {
    await ask();
  } catch (reason) {
    if (!(reason instanceof NetRefusal)) throw reason;
    if (reason.result !== 0 && times > 1) clock.once(pause, ask, again, [ask, times - 1, 2 * pause]);
  }
}

/** By now she does something else, and no tap of hers shall be lost. */
const again = (...rest: Parameters<typeof retryRequest>): void =>
  void SocketMgr.it.quietly(() => retryRequest(...rest));
