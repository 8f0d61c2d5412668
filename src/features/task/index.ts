import type { Feature } from '#platform/Feature';
import { taskCtrlFn } from './badges';
import { TaskProxy } from './TaskProxy';
import { taskWays } from './ways';

export const taskFeature: Feature = { proxies: [TaskProxy], ways: taskWays, badges: [taskCtrlFn] };
