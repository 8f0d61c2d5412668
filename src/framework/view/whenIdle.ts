import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { singleton } from '../singleton';

interface IdleTask {
  readonly isCalm: () => boolean;
  readonly show: () => void;
  readonly name: string | undefined;
}

class IdleQueue {
  patients: readonly IdleTask[] = [];

  /**
   * Runs the waiting callbacks in order. Checks each condition just before, since the previous callback may have made
   * the player busy.
   */
  look(): void {
    for (const patient of this.patients) {
      if (!this.patients.includes(patient) || !patient.isCalm()) continue;
      this.patients = this.patients.filter((other) => other !== patient);
      try {
        patient.show();
      } catch (error) {
        hooks.failed(error, 'what waited');
      }
    }
  }
}

/**
 * Runs `show` as soon as `isCalm` returns true: now, or after views have opened or closed or the guide has continued.
 * Replaces a waiting callback of the same name.
 */
export function whenIdle(isCalm: () => boolean, show: () => void, name?: string): void {
  const room = singleton(IdleQueue);
  const others = room.patients.filter((patient) => name === undefined || patient.name !== name);
  room.patients = [...others, { isCalm, show, name }];
  room.look();
}

/** Checks the callbacks of `whenIdle` again. Call this when something has ended that kept the player busy. */
export const runIdleCallbacks = (): void => singleton(IdleQueue).look();

/**
 * Like `runIdleCallbacks`, but at the end of the frame: a view that closes often opens another one, and no callback may run
 * between them.
 */
export const runIdleCallbacksSoon = (): void => clock.callLater(IdleQueue, runIdleCallbacks);

/** Drops all waiting callbacks. Called at logout. */
export function clearIdleCallbacks(): void {
  singleton(IdleQueue).patients = [];
}
