import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { NetRefusal } from '#framework/net/NetRefusal';

const TIMEOUT = 10 * Second;

/** Rejects with a `NetRefusal` if there is no answer within ten seconds, so that the login can't hang. */
export function withTimeout<T>(answer: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const late = (): void => reject(new NetRefusal());
    clock.real.once(TIMEOUT, answer, late);
    answer.then(resolve, reject).finally(() => clock.real.clear(answer, late));
  });
}
