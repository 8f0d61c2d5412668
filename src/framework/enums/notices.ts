/** Notice types, numbered as in the notice service. */
export enum eNOTICE_TYPE {
  LOGIN = 1,
  GROUP_CHANNEL = 2,
  GAME = 3,
  ROLL_SYSTEM = 4,
  ROLL_CUSTOM = 5,
  CHANNEL = 6,
  ACTIVITY_NOTICE = 7,
}

/** Default pause before a rolling notice is shown again, in seconds. */
export const INTERVAL_SECOND = 20;
/** Speed of a rolling notice, in pixels per millisecond. */
export const ROLL_SPEED = 0.16;
