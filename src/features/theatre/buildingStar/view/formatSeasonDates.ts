import { longToNumber } from '#framework/util/longToNumber';
import { formatDateRange } from '#kit/activity/formatDateRange';

/** Formats the dates of a season as "2026.06.08-2026.06.21". Includes the year, because past seasons stay visible. */
export const formatSeasonDates = (open: number | bigint, close: number | bigint): string =>
  formatDateRange(longToNumber(open), longToNumber(close), '-', 'yyyy.MM.dd');
