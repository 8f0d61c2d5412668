import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { NetRefusal } from '#framework/net/NetRefusal';

export interface AutoPlay {
  readonly isRunning: boolean;
  start(): void;
  stop(): void;
}

/**
 * Automatic play: repeats `step` with a pause in between, until it returns false, is refused, or the owner is
 * destroyed. `stop` doesn't interrupt a running step. After a quick restart, play continues when that step has ended.
 */
export function createAutoPlay(owner: object, step: () => Promise<boolean>, pause: number): AutoPlay {
  let running = false;
  let isUnderWay = false;
  const stop = (): void => {
    running = false;
    clock.clear(owner, go);
  };
  async function go(): Promise<void> {
    let goesOn = false;
    isUnderWay = true;
    try {
      goesOn = await step();
    } catch (reason) {
      if (!(reason instanceof NetRefusal)) hooks.failed(reason, 'unattended play');
    }
    isUnderWay = false;
    if (!running) return;
    if (goesOn) clock.once(pause, owner, go);
    else stop();
  }
  return {
    get isRunning() {
      return running;
    },
    start() {
      if (running) return;
      running = true;
      if (!isUnderWay) void go();
    },
    stop,
  };
}
