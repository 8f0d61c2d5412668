/** What becomes of the list of activities. */
export const DynamicActivityNames = {
  ACTIVITY_ALL_REFRESH: 'ACTIVITY_ALL_REFRESH',
  /** Comes before the update that brings its record to the views. */
  ACTIVITY_ADD: 'ACTIVITY_ADD',
  ACTIVITY_ADD_UPDATE: 'ACTIVITY_ADD_UPDATE',
  /** It can be played from now on: not for those that ran before she came in. */
  ACTIVITY_BEGIN: 'ACTIVITY_BEGIN',
  ACTIVITY_REWARDING: 'ACTIVITY_REWARDING',
  ACTIVITY_REMOVE: 'ACTIVITY_REMOVE',
  /** The server told what she did in one of them, or play in one is over. */
  ACTIVITY_KNOWN: 'ACTIVITY_KNOWN',
  /** She won something in one of them. */
  ACTIVITY_REWARD: 'ACTIVITY_REWARD',
} as const;
