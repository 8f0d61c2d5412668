import { activityFeature } from '#features/activity/index';
import { bagFeature } from '#features/bag/index';
import { buildingFeature } from '#features/building/index';
import { emailFeature } from '#features/email/index';
import { fightFeature } from '#features/fight/index';
import { funcOpenFeature } from '#features/funcOpen/index';
import { identityFeature } from '#features/identity/index';
import { itemFeature } from '#features/item/index';
import { mainCityFeature } from '#features/mainCity/index';
import { mainlineFeature } from '#features/mainline/index';
import { makeMoneyFeature } from '#features/makeMoney/index';
import { manorFeature } from '#features/manor/index';
import { redpointFeature } from '#features/redpoint/index';
import { shopFeature } from '#features/shop/index';
import { talentFeature } from '#features/talent/index';
import { taskFeature } from '#features/task/index';
import type { Feature } from '#platform/Feature';

/** Every feature of the game. They load while the login window stands. */
export const features: readonly Feature[] = [
  itemFeature,
  bagFeature,
  buildingFeature,
  funcOpenFeature,
  mainlineFeature,
  makeMoneyFeature,
  manorFeature,
  taskFeature,
  emailFeature,
  shopFeature,
  identityFeature,
  redpointFeature,
  activityFeature,
  talentFeature,
  fightFeature,
  mainCityFeature,
];
