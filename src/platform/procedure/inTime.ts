import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { NetRefusal } from '#framework/net/NetRefusal';

const PATIENCE = 10 * Second;

/** A server that says nothing for ten seconds has refused: no step into the game may wait for ever. */
export function inTime<T>(answer: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const late = (): void => reject(new NetRefusal());
    clock.real.once(PATIENCE, answer, late);
    answer.then(resolve, reject).finally(() => clock.real.clear(answer, late));
  });
}
