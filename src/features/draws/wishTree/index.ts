import { dressHooks } from '#features/wardrobe/dress/hooks';
import { WishType } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { eGetWayType } from '#framework/jump/eGetWayType';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { wishTreeBadges } from './badges';
import { listSkippedPrizes, wasTenDraw } from './drawn';
import { WishTreeProxy } from './WishTreeProxy';
import { WishTreeUtils } from './WishTreeUtils';

const { DIAMAND, SILVER } = WishType;

/** Wish tree: a lottery for clothes, with several pools. */
export const wishTreeFeature: Feature = {
  proxies: [WishTreeProxy],
  ways: {
    [eOpenRefId.wishTree]: () => WishTreeUtils.jumpToWish(DIAMAND),
    [eGetWayType.DIAMOND_WISH]: () => WishTreeUtils.jumpToWish(DIAMAND),
    [eGetWayType.SILVER_WISH]: () => WishTreeUtils.jumpToWish(SILVER),
  },
  badges: [wishTreeBadges],
  login: {
    [CmdCode.WishTreeInfo]: { send: () => Promise.all([DIAMAND, SILVER].map(WishTreeProxy.re.sendWishTreeInfoReq)) },
  },
  after: { [NotifyName.Wish_Skip_Reward]: listSkippedPrizes },
  plug() {
    dressHooks.isFromTen = wasTenDraw;
  },
};
