import type { Feature } from '#platform/Feature';
import { TaskProxy } from './TaskProxy';

export const taskFeature: Feature = { proxies: [TaskProxy] };
