import { Day, Second } from '#framework/constants';

export enum eNoctivagantReward {
  grade = 1,
  members = 2,
}

export interface Span {
  readonly start: number;
  readonly end: number;
}

/** "a_b", in seconds of the day that began at `zero`. */
export function spanOf(text: string, zero: number): Span {
  const [start = 0, end = 0] = text.split('_').map(Number);
  return { start: zero + start * Second, end: zero + end * Second };
}

/** Both of its ends belong to it. */
export const isWithin = ({ start, end }: Span, time: number): boolean => start <= time && time <= end;

/** Once a night is over, the next one is waited for. */
export const nextSpan = (span: Span, time: number): Span =>
  time > span.end ? { start: span.start + Day, end: span.end + Day } : span;

/** The last row that a score, or a number of members, reaches. */
export const reached = <R extends { readonly param: number }>(rows: readonly R[], value: number): R | undefined =>
  rows.findLast(({ param }) => param <= value);
