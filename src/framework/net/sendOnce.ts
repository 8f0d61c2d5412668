import { NetRefusal } from './NetRefusal';

/**
 * Requests without a response yet, by the button that was tapped. Each promise resolves with true if the server grants
 * the request, otherwise with false.
 */
const pendingRequests = new WeakMap<object, Promise<boolean>>();
let refusals = 0;

/**
 * Sends a button's request, such as a payment, and ignores further taps until the server responds. Resolves with
 * undefined if the tap was ignored or the server refused the request.
 */
export async function sendOnce<T>(button: object, ask: () => Promise<T>): Promise<T | undefined> {
  if (pendingRequests.has(button)) return undefined;
  const before = refusals;
  let tell: (granted: boolean) => void = () => {};
  pendingRequests.set(button, new Promise((resolve) => (tell = resolve)));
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
    pendingRequests.delete(button);
    // `ask` may have called `sendOnce` for another request. If the server refused that request, report a failure.
    tell(isAnswered && refusals === before);
  }
}

/** Outcome of a button's pending request: true if the server grants it. Undefined if no request is pending. */
export const pendingOutcome = (button: object): Promise<boolean> | undefined => pendingRequests.get(button);
