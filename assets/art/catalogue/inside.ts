import { lockedShopArea } from '../inside/lockedShopArea';
import { furniture, furnitureIcon } from '../inside/pieces';
import { shopRoom } from '../inside/room';
import { shopStreet } from '../inside/street';
import { type ShopName, shopNames } from '../shops';
import { choose, type PictureRule } from './request';

/** Pictures of the shops' rooms and furniture. */
export const shopRoomPictureRules: readonly PictureRule[] = [
  [/industryBg$/, () => shopStreet()],
  [/industry\/closed$/, () => lockedShopArea()],
  [
    /industry\/room\//,
    ({ name }) => shopRoom(shopNames.includes(name as ShopName) ? (name as ShopName) : choose(shopNames, name)),
  ],
  [/^furniture\//, ({ name }) => furniture(name)],
  [/^icon\/furniture\//, ({ name }) => furnitureIcon(name)],
];
