import { readFileSync, watch } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { DAY } from '../Clock';

/** Entry of the activity calendar. Defines when an activity runs. */
export interface CalendarLine {
  /** Name of the activity's file in `activities/`, without `.json`. */
  readonly activity: string;
  /**
   * First day of the activity: the number of a day since the server opened, counted from 1; a date such as
   * "2026-12-24"; or "registration", which is a different day for each player.
   */
  readonly from: number | string;
  /** Length of the play phase in days. Afterwards, players can claim rewards for `awards` more days. */
  readonly runs: number;
  readonly awards?: number;
  /** Number of days from the start of one round to the start of the next, if the activity repeats. */
  readonly every?: number;
  /** Whether operators have withdrawn the activity, so that it doesn't run. */
  readonly off?: boolean;
}

export interface RoundDays {
  /** Number of the round, counted from 0. */
  readonly nth: number;
  /**
   * Days since the epoch: `start` is the first day of the play phase, `end` the first day after the play phase, and
   * `close` the first day on which rewards can't be claimed any more.
   */
  readonly start: number;
  readonly end: number;
  readonly close: number;
}

/** Round of a calendar entry on day `today`, or null. `opened` is the server's first day, `registered` the player's. */
export function roundOn(line: CalendarLine, today: number, opened: number, registered: number): RoundDays | null {
  const { from, runs, awards = 0, every = 0, off } = line;
  const first = firstDay(from, opened, registered);
  if (off || today < first) return null;
  const nth = every > 0 ? Math.floor((today - first) / every) : 0;
  const start = first + nth * every;
  const end = start + runs;
  return today < end + awards ? { nth, start, end, close: end + awards } : null;
}

/** Returns the first day after `today` on which a round of a calendar entry begins, or null if there is none. */
export function nextStart({ from, every = 0, off }: CalendarLine, today: number, opened: number): number | null {
  const first = firstDay(from, opened, today);
  if (off) return null;
  if (today < first) return first;
  return every > 0 ? today + every - ((today - first) % every) : null;
}

function firstDay(from: number | string, opened: number, registered: number): number {
  if (typeof from === 'number') return opened + from - 1;
  return from === 'registration' ? registered : Date.parse(from) / DAY;
}

const isDays = (value: unknown, least: number): boolean => Number.isInteger(value) && Number(value) >= least;

/**
 * Whether a text is a date of the form "yyyy-mm-dd". Other forms, such as "2026-1-5", are invalid, because `Date.parse`
 * would read them in the machine's time zone. It would also read "2026-02-30" as 2 March.
 */
const isDate = (from = ''): boolean =>
  /^\d{4}-\d\d-\d\d$/.test(from) && !Number.isNaN(Date.parse(from)) && new Date(from).toISOString().startsWith(from);

const isLine = ({ activity, from, runs, awards = 0, every = 0, off = false, ...unknown }: Partial<CalendarLine>) =>
  typeof activity === 'string' &&
  (isDays(from, 1) || from === 'registration' || isDate(`${from}`)) &&
  isDays(runs, 1) &&
  isDays(awards, 0) &&
  isDays(every, 0) &&
  typeof off === 'boolean' &&
  Object.keys(unknown).length === 0;

/** Parses the calendar file. Returns its valid entries, and what is wrong with the others. */
export function parseCalendar(text: string): { lines: CalendarLine[]; faults: string[] } {
  const all: CalendarLine[] = JSON.parse(text);
  const faults = all.flatMap((line, index) =>
    isLine(line)
      ? []
      : `entry ${index + 1} is invalid: ${JSON.stringify(line)}. Required: "activity", "from" (9, "2026-12-24" or "registration") and "runs". Optional: "awards", "every" and "off"`,
  );
  return { lines: all.filter(isLine), faults };
}

const FILE = join(import.meta.dirname, '../calendar.json');

/** Reads the calendar file. Throws an error for invalid entries, or only logs them if `isTolerant` is true. */
function readCalendar(file: string, isTolerant = false): CalendarLine[] {
  try {
    const { lines, faults } = parseCalendar(readFileSync(file, 'utf8'));
    if (faults.length > 0 && !isTolerant) throw new Error(faults[0]);
    for (const fault of faults) console.error(`world: ignoring a part of ${file}: ${fault}`);
    return lines;
  } catch (error) {
    throw new Error(`${file} can't be read: ${(error as Error).message}`);
  }
}

/** Delay in ms before a changed file is read: some editors empty or delete a file before they write it. */
const RELOAD_DELAY = 100;

/** Activity calendar, which operators edit. `follow` reloads the calendar file after each valid change. */
export const calendar = {
  file: FILE,
  // One invalid entry must not keep the server from starting, for example after an update.
  lines: readCalendar(FILE, true),

  follow(changed: () => void): () => void {
    const { file } = calendar;
    let waiting: NodeJS.Timeout | undefined;
    const update = (): void => {
      const { lines } = calendar;
      try {
        calendar.lines = readCalendar(file);
        changed();
      } catch (error) {
        calendar.lines = lines;
        console.error(
          `world: keeping the previous calendar, because the new one is invalid: ${(error as Error).message}`,
        );
      }
    };
    const watcher = watch(dirname(file), { persistent: false }, (_, name) => {
      if (name !== basename(file)) return;
      clearTimeout(waiting);
      waiting = setTimeout(update, RELOAD_DELAY);
    });
    return () => {
      clearTimeout(waiting);
      watcher.close();
    };
  },
};
