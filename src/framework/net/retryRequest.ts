import { clock } from '#engine/Clock';
import { Second } from '../constants';
import { NetRefusal } from './NetRefusal';
import { SocketMgr } from './SocketMgr';

const FIRST_PAUSE = 10 * Second;
/** Default number of attempts. The last attempt follows about five minutes after the first. */
const MAX_ATTEMPTS = 6;

/** Sends a request, and repeats it with growing pauses if the server refuses it, but not after a lost connection. */
export async function retryRequest(
  ask: () => Promise<unknown>,
  times = MAX_ATTEMPTS,
  pause = FIRST_PAUSE,
): Promise<void> {
  try {
    await ask();
  } catch (reason) {
    if (!(reason instanceof NetRefusal)) throw reason;
    if (reason.result !== 0 && times > 1) clock.once(pause, ask, retryQuietly, [ask, times - 1, 2 * pause]);
  }
}

/** Repeats the request without the busy overlay, because the player is doing something else by now. */
const retryQuietly = (...rest: Parameters<typeof retryRequest>): void =>
  void SocketMgr.it.quietly(() => retryRequest(...rest));
