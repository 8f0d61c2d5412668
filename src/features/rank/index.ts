import type { Feature } from '#platform/Feature';
import { RankProxy } from './RankProxy';
import { RemoteProxy } from './RemoteProxy';

export const rankFeature: Feature = { proxies: [RankProxy, RemoteProxy] };
