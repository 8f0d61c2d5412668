import { Second } from '#framework/constants';

/** Privileges that features check for. The values are the `type` of their rows. */
export enum PrivilegeType {
  investor = 1,
  /** Raises the limit of postcards. */
  post = 2,
  /** Lowers the number of raids on a factory's production. */
  guard = 6,
}

export const FOR_EVER = 999;
/** `expireTime` of a permanent privilege. */
export const NO_END = -1;

interface Privilege {
  /** Seconds since the epoch. */
  readonly expireTime: number;
  /** Whether today's gift was claimed. */
  readonly isDailyReward: boolean;
}

export const isLifelong = ({ expireTime }: Privilege): boolean => expireTime === NO_END;

export const isInEffect = (record: Privilege | null | undefined, now: number): boolean =>
  !!record && (isLifelong(record) || record.expireTime * Second > now);

/** Whether today's gift can be claimed. Permanent privileges have no daily gifts. */
export const hasGift = (record: Privilege | null | undefined, dailyReward: string, now: number): boolean =>
  !!record && dailyReward !== '' && !isLifelong(record) && isInEffect(record, now) && !record.isDailyReward;
