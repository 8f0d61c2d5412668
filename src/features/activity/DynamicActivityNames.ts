import type { DynamicActivityVO } from './DynamicActivityProxy';

declare module '#framework/facade/Bodies' {
  interface Bodies {
    [DynamicActivityNames.ACTIVITY_ALL_REFRESH]: undefined;
    [DynamicActivityNames.ACTIVITY_ADD_UPDATE]: DynamicActivityVO;
    [DynamicActivityNames.ACTIVITY_ADD]: DynamicActivityVO;
    [DynamicActivityNames.ACTIVITY_REMOVE]: DynamicActivityVO;
  }
}

/** Global events of the activity list. Those about one activity carry its record. */
export const DynamicActivityNames = {
  ACTIVITY_ALL_REFRESH: 'ACTIVITY_ALL_REFRESH',
  ACTIVITY_ADD_UPDATE: 'ACTIVITY_ADD_UPDATE',
  ACTIVITY_ADD: 'ACTIVITY_ADD',
  ACTIVITY_REMOVE: 'ACTIVITY_REMOVE',
} as const;
