import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { achievementTaskRef, activeRewardRef, dailyTaskRef, mainTaskRef } from './tables';

export type MainTaskRef = RowOf<typeof mainTaskRef>;
export type DailyTaskRef = RowOf<typeof dailyTaskRef>;
export type AchievementTaskRef = RowOf<typeof achievementTaskRef>;
export type ActiveRewardRef = RowOf<typeof activeRewardRef>;

export const MainTaskRefMgr = refs(mainTaskRef, { id: 'getMainTaskRefById' });

export const DailyTaskRefMgr = refs(dailyTaskRef, { id: 'getDailyTaskRefById', all: 'getAllRefs' });

export const AchievementTaskRefMgr = refs(achievementTaskRef, { id: 'getAchievementTaskRefById', all: 'getAllRefs' });

export const ActiveRewardRefMgr = refs(activeRewardRef, { id: 'getActiveRewardRefById', all: 'getAllRefs' });
