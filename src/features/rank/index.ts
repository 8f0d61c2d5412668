import type { Feature } from '#platform/Feature';
import { RankProxy } from './RankProxy';

export const rankFeature: Feature = { proxies: [RankProxy] };
