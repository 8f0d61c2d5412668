import { NetRefusal } from './NetRefusal';

const waiting = new WeakSet<object>();

/**
 * For every button that pays, claims or draws: while its request is unanswered, another tap sends nothing. Gives the
 * answer, or nothing when there is none for this tap; the player has been told of a refusal by then.
 */
export async function sendOnce<T>(button: object, ask: () => Promise<T>): Promise<T | undefined> {
  if (waiting.has(button)) return undefined;
  waiting.add(button);
  try {
    return await ask();
  } catch (reason) {
    if (reason instanceof NetRefusal) return undefined;
    throw reason;
  } finally {
    waiting.delete(button);
  }
}
