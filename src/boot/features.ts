import { bagFeature } from '#features/bag/index';
import { identityFeature } from '#features/identity/index';
import { itemFeature } from '#features/item/index';
import { redpointFeature } from '#features/redpoint/index';
import { taskFeature } from '#features/task/index';
import type { Feature } from '#platform/Feature';

/** Every feature of the game. They load while the login window stands. */
export const features: readonly Feature[] = [itemFeature, bagFeature, taskFeature, identityFeature, redpointFeature];
