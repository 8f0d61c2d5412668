import { refMgr } from '#data/ref/refMgr';
import type { RowOf } from '#data/ref/table';
import { single } from '#framework/single';
import { achievementTaskRef, activeRewardRef, dailyTaskRef, mainTaskRef } from './tables';

export type MainTaskRef = RowOf<typeof mainTaskRef>;
export type DailyTaskRef = RowOf<typeof dailyTaskRef>;
export type AchievementTaskRef = RowOf<typeof achievementTaskRef>;
export type ActiveRewardRef = RowOf<typeof activeRewardRef>;

export class MainTaskRefMgr extends refMgr(mainTaskRef, 'getMainTaskRefById') {
  static get it(): MainTaskRefMgr {
    return single(this);
  }
}

export class DailyTaskRefMgr extends refMgr(dailyTaskRef, 'getDailyTaskRefById', 'getAllRefs') {
  static get it(): DailyTaskRefMgr {
    return single(this);
  }
}

export class AchievementTaskRefMgr extends refMgr(achievementTaskRef, 'getAchievementTaskRefById', 'getAllRefs') {
  static get it(): AchievementTaskRefMgr {
    return single(this);
  }
}

export class ActiveRewardRefMgr extends refMgr(activeRewardRef, 'getActiveRewardRefById', 'getAllRefs') {
  static get it(): ActiveRewardRefMgr {
    return single(this);
  }
}
