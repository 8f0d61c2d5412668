import { NetRefusal } from './NetRefusal';

/** Open requests by button. Each promise resolves to whether the server granted the request. */
const waiting = new WeakMap<object, Promise<boolean>>();
let refusals = 0;

/**
 * Sends a button's request, and ignores further taps until the response. Use it for all buttons that pay, claim or
 * draw. Resolves with undefined if the tap was ignored or the request refused; the player has then already seen the
 * reason.
 */
export async function sendOnce<T>(button: object, ask: () => Promise<T>): Promise<T | undefined> {
  if (waiting.has(button)) return undefined;
  const before = refusals;
  let tell: (granted: boolean) => void = () => {};
  waiting.set(button, new Promise((resolve) => (tell = resolve)));
  let isAnswered = false;
  try {
    const answer = await ask();
    isAnswered = true;
    return answer;
  } catch (reason) {
    if (!(reason instanceof NetRefusal)) throw reason;
    refusals++;
    return undefined;
  } finally {
    waiting.delete(button);
    // Not granted either if another request within `ask` was refused.
    tell(isAnswered && refusals === before);
  }
}

/** Resolves to whether the button's open request is granted. Undefined if there is none. */
export const pendingOutcome = (button: object): Promise<boolean> | undefined => waiting.get(button);
