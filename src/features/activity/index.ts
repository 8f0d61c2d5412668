import type { Feature } from '#platform/Feature';
import { DynamicActivityProxy } from './DynamicActivityProxy';

export const activityFeature: Feature = { proxies: [DynamicActivityProxy] };
