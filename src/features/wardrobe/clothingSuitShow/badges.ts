import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { Minute } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { ClothingSuitShowProxy } from './ClothingSuitShowProxy';
import { ClothingSuitShowRefMgr, ClothingSuitShowSeatRefMgr } from './SuitShowRefs';
import { type SuitShowTheme, selectBestSuits, sumSuitBonuses } from './SuitShowRules';

/**
 * Whether other suits would bring the player more income than those on display. Always false for themes that aren't
 * running, since they earn no income.
 */
function canImprove(running: SuitShowTheme | null, { clothingSuitShowRefId: id }: SuitShowTheme): boolean {
  if (id !== running?.clothingSuitShowRefId) return false;
  const show = ClothingSuitShowProxy.re.getClothingSuitShowBO();
  const lent = show.getLentSuits().map(({ clothingSuitRef: suit, tarPlayerId: owner }) => ({ suit, owner }));
  const best = selectBestSuits(running, ClothingSuitShowSeatRefMgr.it.getRefs(), DressProxy.re.getMySuit(), lent);
  return sumSuitBonuses(best) > show.bonusOn(running);
}

function themeBadges(): Record<string, boolean> {
  const { re } = ClothingSuitShowProxy;
  const running = re.getClothingSuitShowBO().getCurClothingSuitShowRef();
  return Object.fromEntries(
    ClothingSuitShowRefMgr.it
      .getRefs()
      .map((theme) => [RPPathMgr.p2(theme.clothingSuitShowRefId, RPPathMgr.ComBtn), canImprove(running, theme)]),
  );
}

/** Badges of the suit show: for better suits to display, and requests to borrow a suit. */
export const fashionShowCtrl = badges({
  fnId: eOpenRefId.fashionShow,
  on: [
    CmdCode.ClothingSuitShowInfo,
    CmdCode.ClothingSuitShowPutOn,
    CmdCode.ClothingSuitShowPutOff,
    CmdCode.ClothingSuitShowOneKeyPutOn,
    CmdCode.ClothingSuitShowGainReward,
    CmdCode.ClothingSuitShowHelpChangeBc,
    CmdCode.ClothingSuitShowReceiveBc,
    CmdCode.ClothingSuitActiveBc,
  ],
  lights: {
    [RPPath.Clothing_Suit_Battle]: themeBadges,
    [RPPath.Clothing_Suit_Borrow]: () => ClothingSuitShowProxy.re.getClothingSuitShowBO().isAsked,
  },
});

/** Badge of the suit show's income. Lit while the income is at its limit, which it also reaches without a message. */
export const fashionIncomeCtrl = badges({
  fnId: eOpenRefId.fashionShow,
  everySecond: true,
  lights: {
    [RPPath.Clothing_Suit_Reward]: () => {
      const { re } = ClothingSuitShowProxy;
      const show = re.getClothingSuitShowBO();
      const isKnown = show.getCurClothingSuitShowRef() !== null;
      return isKnown && TimerUtils.serverTime >= show.getCalculatedTime() + re.mostMinutes * Minute;
    },
  },
});
