import type { Feature } from '#platform/Feature';
import { ManorProxy } from './ManorProxy';

export const manorFeature: Feature = { proxies: [ManorProxy] };
