import type { Feature } from '#platform/Feature';
import { MainlineProxy } from './MainlineProxy';

export const mainlineFeature: Feature = { proxies: [MainlineProxy] };
