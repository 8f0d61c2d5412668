import { Second } from '#framework/constants';

/** Privileges that features check for. The values are the `type` of their rows. */
export enum PrivilegeType {
  investor = 1,
  /** Raises the limit of postcards. */
  post = 2,
  /** Lowers the number of raids on a factory's production. */
  guard = 6,
}

export const PERMANENT_DAYS = 999;
/** `expireTime` of a permanent privilege. */
export const NEVER_EXPIRES = -1;

interface Privilege {
  /** Seconds since the epoch. */
  readonly expireTime: number;
  /** Whether today's gift was claimed. */
  readonly isDailyReward: boolean;
}

export const isPermanent = ({ expireTime }: Privilege): boolean => expireTime === NEVER_EXPIRES;

export const isPrivilegeActive = (record: Privilege | null | undefined, now: number): boolean =>
  !!record && (isPermanent(record) || record.expireTime * Second > now);

/** Whether today's gift can be claimed. Permanent privileges have no daily gifts. */
export const hasDailyGift = (record: Privilege | null | undefined, dailyReward: string, now: number): boolean =>
  !!record && dailyReward !== '' && !isPermanent(record) && isPrivilegeActive(record, now) && !record.isDailyReward;
