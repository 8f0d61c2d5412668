import { NetRefusal } from './NetRefusal';

/** For each button whose request is unanswered: whether the server will grant it. */
const waiting = new WeakMap<object, Promise<boolean>>();
let refusals = 0;

/**
 * For every button that pays, claims or draws: while its request is unanswered, another tap sends nothing. Gives the
 * answer, or nothing when there is none for this tap; the player has been told of a refusal by then.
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
    // Another request within this one may have been refused, too.
    tell(isAnswered && refusals === before);
  }
}

/** Whether what a tap on the button has just asked for is granted; nothing when it asks for nothing. */
export const isGranted = (button: object): Promise<boolean> | undefined => waiting.get(button);
