import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import {
  clothingActivityMoonCloudCtrl,
  commonClothingActivityClothingActivityCtrl,
  pointEventServerBadges,
} from './badges';
import { ClothingActivityMoonCloudProxy } from './ClothingActivityMoonCloudProxy';
import { CommonClothingActivityProxy } from './CommonClothingActivityProxy';

const [KOI_PACKS, MOON_PACKS] = [12442, 12443];

/** Two outfit events in which players use items to get points, which unlock clothes. */
export const clothingActivityMoonCloudFeature: Feature = {
  proxies: [CommonClothingActivityProxy, ClothingActivityMoonCloudProxy],
  ways: {
    [eOpenRefId.COMMON_CLOTHING_ACTIVITY]: 'CommonClothingActivityView',
    [eOpenRefId.CLOTHING_ACTIVITY_MOON_CLOUD]: 'ClothingActivityMoonCloudView',
    [KOI_PACKS]: 'CommonClothingActivityPackView',
    [MOON_PACKS]: 'ClothingActivityMoonCloudPackView',
  },
  badges: [commonClothingActivityClothingActivityCtrl, clothingActivityMoonCloudCtrl, ...pointEventServerBadges],
};
