import { DynamicActivityState } from '#framework/enums/activities';
import type { TextKey } from '#framework/Language';

/** The moments of an activity, in server milliseconds, as they follow each other. */
export interface Schedule {
  readonly openTime: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly awardStartTime: number;
  readonly awardEndTime: number;
  readonly closeTime: number;
}

export interface StateNow {
  readonly state: DynamicActivityState;
  /** What the state is called. */
  readonly tag: TextKey | '';
  /** Until the next one, in milliseconds. */
  readonly leftTime: number;
}

/** What an activity is in until each of its moments. */
const PHASES: readonly (readonly [until: keyof Schedule, state: DynamicActivityState, tag: TextKey | ''])[] = [
  ['openTime', DynamicActivityState.notOpen, ''],
  ['startTime', DynamicActivityState.notStart, 't6'],
  ['endTime', DynamicActivityState.ongoing, 'p180'],
  ['awardStartTime', DynamicActivityState.activityEnd, 'p181'],
  ['awardEndTime', DynamicActivityState.rewarding, 't7'],
  ['closeTime', DynamicActivityState.rewardEnd, 't8'],
];

/** Client and world agree on this. */
export function stateAt(schedule: Schedule | null | undefined, now: number): StateNow {
  if (!schedule) return { state: DynamicActivityState.notOpen, tag: '', leftTime: 0 };
  for (const [until, state, tag] of PHASES) {
    const leftTime = schedule[until] - now;
    if (leftTime > 0) return { state, tag, leftTime };
  }
  return { state: DynamicActivityState.closed, tag: 'p181', leftTime: 0 };
}
