import { DynamicActivityState } from '#framework/enums/activities';
import type { TextKey } from '#framework/Language';

/** Start and end times of an activity's phases, in chronological order. Unix time in milliseconds. */
export interface ActivitySchedule {
  readonly openTime: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly awardStartTime: number;
  readonly awardEndTime: number;
  readonly closeTime: number;
}

export interface ActivityStateInfo {
  readonly state: DynamicActivityState;
  /** Text key of the state's label; empty before the activity opens. */
  readonly tag: TextKey | '';
  /** Milliseconds until the next state; 0 if the activity has closed. */
  readonly leftTime: number;
}

/**
 * States of an activity in chronological order, with the time at which each state ends (`until`) and the text key of
 * its label.
 */
const PHASES: readonly (readonly [until: keyof ActivitySchedule, state: DynamicActivityState, tag: TextKey | ''])[] = [
  ['openTime', DynamicActivityState.notOpen, ''],
  ['startTime', DynamicActivityState.notStart, 't6'],
  ['endTime', DynamicActivityState.ongoing, 'p180'],
  ['awardStartTime', DynamicActivityState.activityEnd, 'p181'],
  ['awardEndTime', DynamicActivityState.rewarding, 't7'],
  ['closeTime', DynamicActivityState.rewardEnd, 't8'],
];

/** Returns the state of an activity at the time `now`. Used by the client and the local server. */
export function activityStateAt(schedule: ActivitySchedule | null | undefined, now: number): ActivityStateInfo {
  if (!schedule) return { state: DynamicActivityState.notOpen, tag: '', leftTime: 0 };
  for (const [until, state, tag] of PHASES) {
    const leftTime = schedule[until] - now;
    if (leftTime > 0) return { state, tag, leftTime };
  }
  return { state: DynamicActivityState.closed, tag: 'p181', leftTime: 0 };
}
