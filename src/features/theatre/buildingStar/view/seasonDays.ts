import { longToNumber } from '#framework/util/longToNumber';
import { formatDateRange } from '#kit/activity/formatDateRange';

/** "2026.06.08-2026.06.21": seasons are told of years later. */
export const seasonDays = (open: number | bigint, close: number | bigint): string =>
  formatDateRange(longToNumber(open), longToNumber(close), '-', 'yyyy.MM.dd');
