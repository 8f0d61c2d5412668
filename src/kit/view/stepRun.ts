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
 * gone. A step that is under way when the player stops it still ends, and is the last.
 */
export function stepRun(owner: object, step: () => Promise<boolean>, pause: number): StepRun {
  let round = 0;
  let running = false;
  const stop = (): void => {
    running = false;
    round++;
    clock.clear(owner, go);
  };
  async function go(): Promise<void> {
    const mine = round;
    let goesOn = false;
    try {
      goesOn = await step();
    } catch (reason) {
      if (!(reason instanceof NetRefusal)) hooks.failed(reason, 'unattended play');
    }
    if (mine !== round) return;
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
      void go();
    },
    stop,
  };
}
