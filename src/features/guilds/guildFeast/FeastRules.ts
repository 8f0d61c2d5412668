import type { RowOf } from '#data/ref/table';
import { Hour, Second } from '#framework/constants';
import type { guildFeastConfigRef, guildFeastTimeRef } from './tables';

export type FeastConfig = RowOf<typeof guildFeastConfigRef>;
export type FeastStage = RowOf<typeof guildFeastTimeRef>;

/** A moment of the week whose Monday began at `monday`. */
export const momentOf = (monday: number, seconds: number): number => monday + seconds * Second;

/** The stage that a moment lies in. */
export const stageAt = (stages: readonly FeastStage[], monday: number, time: number): number =>
  (stages.find(({ endTime }) => time < momentOf(monday, endTime)) ?? stages.at(-1)!).refId;

export const endOfFeast = (openTime: number, { feastSustainTime }: FeastConfig): number =>
  openTime + feastSustainTime * Second;

/** When a dish comes to its table. */
export const servedAt = (openTime: number, dish: number, { foodIntervalTime }: FeastConfig): number =>
  openTime + dish * foodIntervalTime * Second;

export interface Stay {
  /** How many rewards wait to be taken. */
  readonly ready: number;
  /** Milliseconds until the next one; none once all have been earned. */
  readonly next: number | null;
}

/** What somebody has earned who stayed at the feast for so many milliseconds. */
export function rewardsOfStay(stayed: number, taken: number, config: FeastConfig): Stay {
  const each = config.feastBaseRewardInterval * Second;
  const earned = Math.min(stayed, config.baseRewardCount * each) - taken * each;
  const ready = Math.max(0, Math.floor(earned / each));
  return { ready, next: taken + ready >= config.baseRewardCount ? null : each - (stayed % each) };
}

/** The full hours of the last day at which a host may still open her feast, which has to end on it. */
export function hoursToOpen(monday: number, now: number, stages: readonly FeastStage[], config: FeastConfig): number[] {
  const [first = 0, last = 0] = stages.slice(-2).map(({ endTime }) => momentOf(monday, endTime));
  const hours: number[] = [];
  for (let time = first + FIRST_HOUR * Hour; endOfFeast(time, config) <= last; time += Hour) {
    if (time > now) hours.push(time);
  }
  return hours;
}

/** Nobody comes to a feast before breakfast. */
const FIRST_HOUR = 9;
