import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { singleton } from '../singleton';

interface Patient {
  readonly isCalm: () => boolean;
  readonly show: () => void;
  readonly name: string | undefined;
}

class WaitingRoom {
  patients: readonly Patient[] = [];

  /** The first come first. What one shows may end the calm for the next. */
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
 * Shows something as soon as the player has time for it: it is asked now, and whenever views have opened or closed or
 * the guide went on. Of several with one name, only the last is news.
 */
export function whenIdle(isCalm: () => boolean, show: () => void, name?: string): void {
  const room = singleton(WaitingRoom);
  const others = room.patients.filter((patient) => name === undefined || patient.name !== name);
  room.patients = [...others, { isCalm, show, name }];
  room.look();
}

/** Something ended that kept the player busy. */
export const lookForCalm = (): void => singleton(WaitingRoom).look();

/** The same once this frame is over: what closes a view often opens another one, and nothing may come between them. */
export const lookForCalmSoon = (): void => clock.callLater(WaitingRoom, lookForCalm);

/** At the logout: it concerned somebody who is gone. */
export function forgetWaiting(): void {
  singleton(WaitingRoom).patients = [];
}
