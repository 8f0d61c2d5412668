import type { RowOf } from '#data/ref/table';
import { Hour, Second } from '#framework/constants';
import type { guildFeastConfigRef, guildFeastTimeRef } from './tables';

export type FeastConfig = RowOf<typeof guildFeastConfigRef>;
/** One of the four stages of a guild feast, which together last a week. `endTime` counts from Monday 00:00. */
export type FeastStage = RowOf<typeof guildFeastTimeRef>;

/** Converts seconds since Monday 00:00 to a time, in the week that begins at `monday`. */
export const timeInWeek = (monday: number, seconds: number): number => monday + seconds * Second;

/** Id of the guild feast's stage at `time`: enrolment, vote, donations or banquet. */
export const feastStageAt = (stages: readonly FeastStage[], monday: number, time: number): number =>
  (stages.find(({ endTime }) => time < timeInWeek(monday, endTime)) ?? stages.at(-1)!).refId;

/** Time at which a feast that opened at `openTime` ends. */
export const endOfFeast = (openTime: number, { feastSustainTime }: FeastConfig): number =>
  openTime + feastSustainTime * Second;

/** Time at which a dish is served. `dish` is its id, from 1. */
export const dishServingTime = (openTime: number, dish: number, { foodIntervalTime }: FeastConfig): number =>
  openTime + dish * foodIntervalTime * Second;

/** Rewards that a player earns by staying at the guild feast. */
export interface StayRewards {
  /** Number of rewards for staying at the feast that the player can claim now. */
  readonly ready: number;
  /** Milliseconds until the next reward for staying at the feast; null when all have been earned. */
  readonly next: number | null;
}

/** Counts the rewards for staying at the feast for `stayed` milliseconds. `taken` of them are already claimed. */
export function countStayRewards(stayed: number, taken: number, config: FeastConfig): StayRewards {
  const each = config.feastBaseRewardInterval * Second;
  const earned = Math.min(stayed, config.baseRewardCount * each) - taken * each;
  const ready = Math.max(0, Math.floor(earned / each));
  return { ready, next: taken + ready >= config.baseRewardCount ? null : each - (stayed % each) };
}

/** Opening times that the host can still choose: full hours on Sunday from 9:00. The feast ends by midnight. */
export function feastOpeningTimes(
  monday: number,
  now: number,
  stages: readonly FeastStage[],
  config: FeastConfig,
): number[] {
  const [first = 0, last = 0] = stages.slice(-2).map(({ endTime }) => timeInWeek(monday, endTime));
  const hours: number[] = [];
  for (let time = first + EARLIEST_HOUR * Hour; endOfFeast(time, config) <= last; time += Hour) {
    if (time > now) hours.push(time);
  }
  return hours;
}

const EARLIEST_HOUR = 9;
