import type { Feature } from '#platform/Feature';
import { FriendProxy } from './FriendProxy';

export const friendFeature: Feature = { proxies: [FriendProxy] };
