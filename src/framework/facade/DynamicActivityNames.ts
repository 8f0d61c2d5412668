/** Notifications about the activities that operators run. */
export const DynamicActivityNames = {
  ACTIVITY_ALL_REFRESH: 'ACTIVITY_ALL_REFRESH',
  /** An activity was added. Sent before `ACTIVITY_ADD_UPDATE`, which updates the views. */
  ACTIVITY_ADD: 'ACTIVITY_ADD',
  ACTIVITY_ADD_UPDATE: 'ACTIVITY_ADD_UPDATE',
  /** An activity has started. Not sent for those that were running at the login. */
  ACTIVITY_BEGIN: 'ACTIVITY_BEGIN',
  ACTIVITY_REWARDING: 'ACTIVITY_REWARDING',
  ACTIVITY_REMOVE: 'ACTIVITY_REMOVE',
  /** The player's progress in an activity has changed, or its playing time is over. */
  ACTIVITY_KNOWN: 'ACTIVITY_KNOWN',
  /** The player has won rewards in an activity. */
  ACTIVITY_REWARD: 'ACTIVITY_REWARD',
} as const;
