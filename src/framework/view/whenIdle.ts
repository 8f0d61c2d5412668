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
   * Runs the waiting callbacks whose condition is met. Checks each condition just before its callback, since the
   * previous callback may have opened a view.
   */
  look(): void {
    for (const patient of this.patients) {
      if (!this.patients.includes(patient) || !patient.isCalm()) continue;
      this.patients = this.patients.filter((other) => other !== patient);
      try {
        patient.show();
      } catch (error) {
        hooks.failed(error, 'idle callback');
      }
    }
  }
}

/**
 * Runs `show` once `isCalm` returns true. Checks this now and at each `runIdleCallbacks` call. Replaces a waiting
 * callback with the same `name`.
 */
export function whenIdle(isCalm: () => boolean, show: () => void, name?: string): void {
  const room = singleton(IdleQueue);
  const others = room.patients.filter((patient) => name === undefined || patient.name !== name);
  room.patients = [...others, { isCalm, show, name }];
  room.look();
}

/** Runs the callbacks of `whenIdle` whose condition is met now. Call this after anything that kept the player busy. */
export const runIdleCallbacks = (): void => singleton(IdleQueue).look();

/** Runs the callbacks of `whenIdle` at the end of the frame, since the current code may open another view first. */
export const runIdleCallbacksSoon = (): void => clock.callLater(IdleQueue, runIdleCallbacks);

/** Cancels all callbacks that `whenIdle` has stored. Called at logout. */
export function clearIdleCallbacks(): void {
  singleton(IdleQueue).patients = [];
}
