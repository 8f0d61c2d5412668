import { Second } from '#framework/constants';

/** What client and world agree on about privileges. */

/** The privileges that features ask for, by the `type` of their rows. */
export enum PrivilegeType {
  investor = 1,
  /** Keeps more postcards. */
  post = 2,
  /** Keeps raiders off the workshops. */
  guard = 6,
}

export const FOR_EVER = 999;
/** The end of one that has none. */
export const NO_END = -1;

interface Privilege {
  /** In seconds. */
  readonly expireTime: number;
  /** Today's gift was taken. */
  readonly isDailyReward: boolean;
}

export const isLifelong = ({ expireTime }: Privilege): boolean => expireTime === NO_END;

export const isInEffect = (record: Privilege | null | undefined, now: number): boolean =>
  !!record && (isLifelong(record) || record.expireTime * Second > now);

/** Only those that end bring something every day. */
export const hasGift = (record: Privilege | null | undefined, dailyReward: string, now: number): boolean =>
  !!record && dailyReward !== '' && !isLifelong(record) && isInEffect(record, now) && !record.isDailyReward;
