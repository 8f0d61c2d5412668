import { Day, Hour, Minute, Second } from '../constants';
import { Language } from '../Language';
import { TimerManager } from '../time/TimerManager';
import { lunarDate } from './lunar';
import { StringUtil } from './StringUtil';
import { formatDuration, formatUtcDate } from './timePattern';

/** Calculates and formats server times in milliseconds. Days begin at midnight in the server's time zone. */
export class TimerUtils {
  static readonly seconds = Second;
  static readonly oneDayMilliseconds = Day;
  /** Time zone that is used until the login response contains the server's own, in hours ahead of UTC. */
  static readonly usualTimezone = 8;
  /** Time zone of the server, in hours ahead of UTC. */
  static timezone = TimerUtils.usualTimezone;
  /** Time at which this game server was opened to players. */
  static openServerTime = 0;

  static get serverTime(): number {
    return TimerManager.getServerNowTime();
  }

  static nowTime(): number {
    return TimerUtils.serverTime;
  }

  /** Converts a server time to a `Date` whose UTC getters return the date and time in the server's time zone. */
  static serverDate(time = TimerUtils.serverTime): Date {
    return new Date(time + TimerUtils.timezone * Hour);
  }

  static zeroPoint(time: number): number {
    return dayOf(time) * Day - TimerUtils.timezone * Hour;
  }

  static getNowZeroPoint(): number {
    return TimerUtils.zeroPoint(TimerUtils.serverTime);
  }

  static isToday(time: number): boolean {
    return dayOf(time) === dayOf(TimerUtils.serverTime);
  }

  /** Weekday of a time: 1 is Monday, 7 is Sunday. */
  static getNowTimeWeek(time: number): number {
    return TimerUtils.serverDate(time).getUTCDay() || 7;
  }

  /** Returns the time at which a weekday begins, in the same week as `time`. Weekday 1 is Monday. */
  static formatTimeWeekly(time: number, weekday = 1): number {
    return TimerUtils.zeroPoint(time) + (weekday - TimerUtils.getNowTimeWeek(time)) * Day;
  }

  /** Number of days from `start` until today, both included: the first day is 1. */
  static getStartDay(start: number): number {
    return dayOf(TimerUtils.serverTime) - dayOf(start) + 1;
  }

  static distanceStartTime(start: number): number {
    return TimerUtils.getStartDay(start);
  }

  static distanceOpenServiceDay(): number {
    return TimerUtils.getStartDay(TimerUtils.openServerTime);
  }

  /**
   * Number of calendar days from `start` to `end`, both included. If `end` is midnight, the day that begins then isn't
   * counted.
   */
  static calcDaysBetween(start: number, end: number): number {
    return Math.max(0, Math.ceil((end - TimerUtils.zeroPoint(start)) / Day));
  }

  static getLackTimeFromServerTime(time: number): number {
    return time - TimerUtils.serverTime;
  }

  static getLackTimeToServerTime(time: number): number {
    return TimerUtils.serverTime - time;
  }

  static timestampToSec(time: number): number {
    return Math.floor(time / Second);
  }

  /** Parses "2026/01/31 05:00:00" as server time. The time of day is optional. */
  static getTimeByStr2(text: string): number {
    const [year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0] = (text.match(/\d+/g) ?? []).map(Number);
    return Date.UTC(year, month - 1, day, hour, minute, second) - TimerUtils.timezone * Hour;
  }

  /**
   * Formats a time in the server's time zone. "MM" in the pattern is padded to two digits, "M" isn't. Only the first
   * occurrence of each letter is replaced.
   */
  static timeFormat(time: number, pattern = 'yyyy-MM-dd hh:mm:ss'): string {
    return formatUtcDate(pattern, TimerUtils.serverDate(time));
  }

  static format(time: number, pattern?: string): string {
    return TimerUtils.timeFormat(time, pattern);
  }

  /** Formats a date range: "2026.12.24-2027.01.05". */
  static period(from: number, to: number, pattern = 'yyyy.MM.dd', joint = '-'): string {
    return [from, to].map((time) => TimerUtils.timeFormat(time, pattern)).join(joint);
  }

  static timerToStringData3(time: number): string {
    return TimerUtils.timeFormat(time, 'MM-dd hh:mm');
  }

  static get serverTimeYmd(): string {
    return TimerUtils.timeFormat(TimerUtils.serverTime);
  }

  /** Formats the device's local time, for log messages. */
  static formatDateForLog(pattern: string): string {
    const now = new Date();
    return formatUtcDate(pattern, new Date(now.getTime() - now.getTimezoneOffset() * Minute));
  }

  /** Today in the lunar calendar. */
  static get curLunar(): { monthCn: string; dayCn: string } {
    return lunarDate(TimerUtils.serverDate());
  }

  /** Formats a duration in milliseconds. If the pattern contains no "d" for days, the days are added to the hours. */
  static leftTime(span: number, pattern = span >= Day ? Language.m1 : 'hh:mm:ss'): string {
    return formatDuration(pattern, span);
  }

  /** Formats a duration like `leftTime`, but always with two digits for minutes and seconds. */
  static leftTimer(span: number, pattern = 'dd h:m:s'): string {
    return formatDuration(pattern.replace(/m+/, 'mm').replace(/s+/, 'ss'), span);
  }

  static leftTime1(span: number, pattern = `dd${Language.p156}hh:mm:ss`): string {
    return formatDuration(pattern, span);
  }

  static leftTime4(span: number, pattern = `d${Language.p71} hh:mm:ss`): string {
    return formatDuration(pattern, span);
  }

  /** Formats a duration like `leftTime`, but takes seconds instead of milliseconds. */
  static getLeftTime(seconds: number): string {
    return TimerUtils.leftTime(seconds * Second);
  }

  /** Formats a duration in its largest unit, rounded down: "3天". Returns "" if no time is left. */
  static leftTime3(span: number): string {
    if (span <= 0) return '';
    if (span < Minute) return Math.floor(span / Second) + Language.p155;
    if (span >= 30 * Day) return Math.floor(span / (30 * Day)) + Language.p904;
    return wholeUnits(span);
  }

  /** Formats how long ago a player was last online: at least 1 minute, at most `maxDays` days. */
  static offLineTime(since: number, maxDays = 30): string {
    const away = Math.max(Minute, TimerUtils.serverTime - since);
    return StringUtil.format(Language.w57, wholeUnits(Math.min(away, maxDays * Day)));
  }

  static timeParse(span: number): { day: number; hour: number; minute: number; second: number } {
    return {
      day: Math.floor(span / Day),
      hour: Math.floor(span / Hour) % 24,
      minute: Math.floor(span / Minute) % 60,
      second: Math.floor(span / Second) % 60,
    };
  }
}

/** Formats a number of seconds in the two largest units: "1h 02m". The units aren't translated. */
export function leftTime2(span: number): string {
  if (span <= 0) return '0s';
  const { day, hour, minute, second } = TimerUtils.timeParse(span * Second);
  const part = (count: number, letter: string): string => (count > 0 ? `${count}${letter}`.padStart(3, '0') : '');
  if (day > 0) return `${day}d ${part(hour, 'h')}`;
  if (hour > 0) return `${hour}h ${part(minute, 'm') || part(second, 's')}`;
  return (minute > 0 ? `${minute}m ` : '') + part(second, 's');
}

function dayOf(time: number): number {
  return Math.floor((time + TimerUtils.timezone * Hour) / Day);
}

function wholeUnits(span: number): string {
  if (span < Hour) return Math.floor(span / Minute) + Language.p150;
  if (span < Day) return Math.floor(span / Hour) + Language.p149;
  return Math.floor(span / Day) + Language.p156;
}
