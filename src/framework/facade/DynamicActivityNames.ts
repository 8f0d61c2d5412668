/** Names of the notifications about activities, which are events of limited time. */
export const DynamicActivityNames = {
  ACTIVITY_ALL_REFRESH: 'ACTIVITY_ALL_REFRESH',
  /** The server has added an activity, which may start later. Sent before `ACTIVITY_ADD_UPDATE`. */
  ACTIVITY_ADD: 'ACTIVITY_ADD',
  ACTIVITY_ADD_UPDATE: 'ACTIVITY_ADD_UPDATE',
  /** An activity has started. Not sent for activities that were already running when the player logged in. */
  ACTIVITY_BEGIN: 'ACTIVITY_BEGIN',
  ACTIVITY_REWARDING: 'ACTIVITY_REWARDING',
  ACTIVITY_REMOVE: 'ACTIVITY_REMOVE',
  /** Views must refresh: an activity's data changed, or its time to play or to claim rewards is over. */
  ACTIVITY_KNOWN: 'ACTIVITY_KNOWN',
  /** The player has won rewards in an activity. */
  ACTIVITY_REWARD: 'ACTIVITY_REWARD',
} as const;
