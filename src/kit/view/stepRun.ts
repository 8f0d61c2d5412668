import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { NetRefusal } from '#framework/net/NetRefusal';

export interface StepRun {
  readonly isRunning: boolean;
  start(): void;
  stop(): void;
}

/**
 * Unattended play: one step after the other, with a pause between, until `step` says false, is refused, or the owner is
 * gone. A step that is under way when the player stops it still ends. It is the last, unless she has gone on by then.
 */
export function stepRun(owner: object, step: () => Promise<boolean>, pause: number): StepRun {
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
