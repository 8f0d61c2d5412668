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

/**
 * Whether the player can pay for ten draws. In the diamond pool only coins count: having diamonds doesn't light the
 * badge.
 */
function canWishTen(pool: number): boolean {
  const { callVoucher = 0, tenPrice = '' } = PoolInfoRefMgr.it.getPoolInfoRefById(pool) ?? {};
  if (pool === DIAMAND) return callVoucher > 0 && ItemUtils.getResItemNum(callVoucher) >= TEN;
  return tenPrice !== '' && ItemUtils.isCostEnough(tenPrice);
}

/**
 * Badges of the wish tree. `Free` and `Ten`: a free draw or ten draws, by pool, for its page and the arrow that leads
 * there. `WishCard`: a draw with a card.
 */
export const wishTreeCtrl = badges({
  fnId: eOpenRefId.wishTree,
  on: [CmdCode.WishTreeInfo, CmdCode.WishTree],
  items: [WISH_CARD, WISH_TREE_COIN, WISH_DIAMOND_COIN],
  everySecond: true,
  lights: () => [
    ...[DIAMAND, SILVER].flatMap((pool) => [
      [wishTreeCtrl.path(pool, 'Free'), WishTreeProxy.re.isFree(pool)] as const,
      [wishTreeCtrl.path(pool, 'Ten'), canWishTen(pool)] as const,
    ]),
    [wishTreeCtrl.path('WishCard'), ownsCard()],
  ],
});

function ownsCard(): boolean {
  const price = WishTreeUtils.cardPrice();
  return price !== undefined && ItemUtils.getResItemNum(price.itemRefId) >= price.count;
}
