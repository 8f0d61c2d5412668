import { readFileSync, watch } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { DAY } from '../Clock';

/** When an activity runs. */
export interface CalendarLine {
  /** A file in `activities/`. */
  readonly activity: string;
  /** A day of the world, 1 being the one on which it opened; a date, "2026-12-24"; or each player's own first day. */
  readonly from: number | string;
  /** So many days can be played, then rewards can be claimed for so many. */
  readonly runs: number;
  readonly awards?: number;
  /** Begins again after so many days. */
  readonly every?: number;
  /** Withdrawn. */
  readonly off?: boolean;
}

export interface Round {
  /** Counted from 0. */
  readonly nth: number;
  /** Days since the epoch: the first to play, the first after, and the first on which nothing is left of it. */
  readonly start: number;
  readonly end: number;
  readonly close: number;
}

/** The round that runs on a day, for somebody who came on another one to a world that opened on a third. */
export function roundOn(line: CalendarLine, today: number, opened: number, registered: number): Round | null {
  const { from, runs, awards = 0, every = 0, off } = line;
  const first = firstDay(from, opened, registered);
  if (off || today < first) return null;
  const nth = every > 0 ? Math.floor((today - first) / every) : 0;
  const start = first + nth * every;
  const end = start + runs;
  return today < end + awards ? { nth, start, end, close: end + awards } : null;
}

function firstDay(from: number | string, opened: number, registered: number): number {
  if (typeof from === 'number') return opened + from - 1;
  return from === 'registration' ? registered : Date.parse(from) / DAY;
}

const isDays = (value: unknown, least: number): boolean => Number.isInteger(value) && Number(value) >= least;

/** Written otherwise, as "2026-1-5" or "5", a date is another day on some machines. */
const isDate = (from = ''): boolean => /^\d{4}-\d\d-\d\d$/.test(from) && !Number.isNaN(Date.parse(from));

const isLine = ({ activity, from, runs, awards = 0, every = 0, off, ...unknown }: Partial<CalendarLine>): boolean =>
  typeof activity === 'string' &&
  (isDays(from, 1) || from === 'registration' || isDate(`${from}`)) &&
  isDays(runs, 1) &&
  isDays(awards, 0) &&
  isDays(every, 0) &&
  Object.keys(unknown).length === 0;

/** A line that nobody can understand is told, with its number. */
export function readCalendar(text: string): CalendarLine[] {
  const lines: CalendarLine[] = JSON.parse(text);
  const wrong = lines.findIndex((line) => !isLine(line));
  if (wrong >= 0)
    throw new Error(
      `entry ${wrong + 1} needs "activity", "from" (9, "2026-12-24" or "registration") and "runs", and takes "awards", "every" and "off": ${JSON.stringify(lines[wrong])}`,
    );
  return lines;
}

const FILE = join(import.meta.dirname, '../calendar.json');

function read(file: string): CalendarLine[] {
  try {
    return readCalendar(readFileSync(file, 'utf8'));
  } catch (error) {
    throw new Error(`${file} can't be read: ${(error as Error).message}`);
  }
}

/** Editors empty a file, or take it away, before they write it. */
const WRITTEN = 100;

/** The operators' calendar. Saved while the world runs, it counts at once; one that can't be read leaves the old one. */
export const calendar = {
  file: FILE,
  lines: read(FILE),

  follow(changed: () => void): () => void {
    const { file } = calendar;
    let waiting: NodeJS.Timeout | undefined;
    const update = (): void => {
      const { lines } = calendar;
      try {
        calendar.lines = read(file);
        changed();
      } catch (error) {
        calendar.lines = lines;
        console.error(`world: the old calendar stays: ${(error as Error).message}`);
      }
    };
    const watcher = watch(dirname(file), { persistent: false }, (_, name) => {
      if (name !== basename(file)) return;
      clearTimeout(waiting);
      waiting = setTimeout(update, WRITTEN);
    });
    return () => {
      clearTimeout(waiting);
      watcher.close();
    };
  },
};
