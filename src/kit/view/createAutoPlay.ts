import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { NetRefusal } from '#framework/net/NetRefusal';

/** Starts and stops an automatic mode, which repeats a step of the game for the player. */
export interface AutoPlay {
  readonly isRunning: boolean;
  start(): void;
  stop(): void;
}

/** Creates an automatic mode that repeats `step`, `pause` milliseconds apart, until `step` returns false or fails. */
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
      if (!(reason instanceof NetRefusal)) hooks.failed(reason, 'auto-play');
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
