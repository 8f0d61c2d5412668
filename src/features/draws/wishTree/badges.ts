import { ItemUtils } from '#data/item/ItemUtils';
import { badges } from '#data/redpoint/badges';
import { PoolInfoRefMgr } from '#data/ref/tables/CommonRefs';
import { WishType } from '#framework/enums/activities';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { WishTreeProxy } from './WishTreeProxy';
import { WishTreeUtils } from './WishTreeUtils';

const { DIAMAND, SILVER } = WishType;
const { WISH_CARD, WISH_TREE_COIN, WISH_DIAMOND_COIN } = eCURRENCY_INITIAL_TYPE;
const TEN = 10;

/** Whether to light the badge for ten draws: the player can pay for them without spending diamonds. */
function canWishTen(pool: number): boolean {
  const { callVoucher = 0, tenPrice = '' } = PoolInfoRefMgr.it.getPoolInfoRefById(pool) ?? {};
  if (pool === DIAMAND) return callVoucher > 0 && ItemUtils.getResItemNum(callVoucher) >= TEN;
  return tenPrice !== '' && ItemUtils.isCostEnough(tenPrice);
}

/** Badges of the wish tree: `Free` (free draw) and `Ten` (ten draws affordable) per pool, `WishCard` (card owned). */
export const wishTreeBadges = badges({
  fnId: eOpenRefId.wishTree,
  on: [CmdCode.WishTreeInfo, CmdCode.WishTree],
  items: [WISH_CARD, WISH_TREE_COIN, WISH_DIAMOND_COIN],
  everySecond: true,
  lights: () => [
    ...[DIAMAND, SILVER].flatMap((pool) => [
      [wishTreeBadges.path(pool, 'Free'), WishTreeProxy.re.isFree(pool)] as const,
      [wishTreeBadges.path(pool, 'Ten'), canWishTen(pool)] as const,
    ]),
    [wishTreeBadges.path('WishCard'), ownsCard()],
  ],
});

function ownsCard(): boolean {
  const price = WishTreeUtils.cardPrice();
  return price !== undefined && ItemUtils.getResItemNum(price.itemRefId) >= price.count;
}
