import { Day, Second } from '#framework/constants';

export enum eNoctivagantReward {
  grade = 1,
  members = 2,
}

export interface TimeSpan {
  readonly start: number;
  readonly end: number;
}

/** Parses "28800_79200": start and end in seconds after midnight. `zero` is the timestamp of that midnight. */
export function parseTimeSpan(text: string, zero: number): TimeSpan {
  const [start = 0, end = 0] = text.split('_').map(Number);
  return { start: zero + start * Second, end: zero + end * Second };
}

/** Whether a time lies in the span, including both ends. */
export const isWithin = ({ start, end }: TimeSpan, time: number): boolean => start <= time && time <= end;

/** Returns the span if it hasn't ended yet, otherwise the same hours on the next day. */
export const currentOrNextSpan = (span: TimeSpan, time: number): TimeSpan =>
  time > span.end ? { start: span.start + Day, end: span.end + Day } : span;

/** Returns the last row whose `param` (a minimum) is at most `value`. Rows must be sorted by `param`. */
export const findReachedRow = <R extends { readonly param: number }>(
  rows: readonly R[],
  value: number,
): R | undefined => rows.findLast(({ param }) => param <= value);
