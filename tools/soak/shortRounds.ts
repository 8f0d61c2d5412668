import { type CalendarLine, calendar } from '#world/kit/calendar';

/** Days from the start of a short round to the start of the next one. */
export const SHORT_ROUND_DAYS = 5;
/** Activities that run for more days than this never end. */
const MAX_ROUND = 1000;

/** Runs `act` while each activity begins a new round every five days, as soon as the last one has closed. */
export async function withShortRounds<T>(act: () => Promise<T>): Promise<T> {
  const { lines } = calendar;
  calendar.lines = lines.map(toShortRounds);
  try {
    return await act();
  } finally {
    calendar.lines = lines;
  }
}

function toShortRounds(line: CalendarLine): CalendarLine {
  const isLimited = typeof line.from === 'number' && line.runs < MAX_ROUND;
  if (!isLimited) return line;
  return { ...line, from: 1, runs: SHORT_ROUND_DAYS - (line.awards ?? 0), every: SHORT_ROUND_DAYS };
}
