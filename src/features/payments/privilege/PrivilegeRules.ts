import { Second } from '#framework/constants';

/** Types of privileges, each with an effect in one game feature. Used as `type` in `SystemPrivilegeRef`. */
export enum PrivilegeType {
  investor = 1,
  /** Raises the maximum number of postcards. */
  post = 2,
  /** Lowers the number of times that other players can raid a factory's production. */
  guard = 6,
}

/** Value of `days` in `SystemPrivilegeRef` for privileges that never expire. */
export const PERMANENT_DAYS = 999;
/** Value of `expireTime` if the privilege is permanent. */
export const NEVER_EXPIRES = -1;

interface Privilege {
  /** End of the privilege in seconds since the epoch; -1 if it is permanent. */
  readonly expireTime: number;
  /** Whether today's gift was claimed. */
  readonly isDailyReward: boolean;
}

export const isPermanentPrivilege = ({ expireTime }: Privilege): boolean => expireTime === NEVER_EXPIRES;

/** Whether a privilege is in effect. `now` is in milliseconds, `expireTime` in seconds. */
export const isPrivilegeActive = (record: Privilege | null | undefined, now: number): boolean =>
  !!record && (isPermanentPrivilege(record) || record.expireTime * Second > now);

/** Whether today's gift can be claimed. Permanent privileges have no daily gifts. */
export const canClaimDailyGift = (record: Privilege | null | undefined, dailyReward: string, now: number): boolean =>
  !!record &&
  dailyReward !== '' &&
  !isPermanentPrivilege(record) &&
  isPrivilegeActive(record, now) &&
  !record.isDailyReward;
