import { GlobalData } from '#data/player/GlobalData';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { pushView } from '#kit/view/tap';
import type { CmdClothingSuitShowSeatInfo } from '#protocol/net';
import { ClothingSuitShowSeatItemUI } from '#ui/clothingSuitShow/item/ClothingSuitShowSeatItem';
import { ClothingSuitShowProxy } from '../../ClothingSuitShowProxy';
import { ClothingSuitShowSeatRefMgr } from '../../SuitShowRefs';
import { bonusIncome, SeatType, type SuitShowTheme, suitBonus } from '../../SuitShowRules';

const BACKDROP = 'ui/fashionShow/fsz_bg_01.jpg';
/**
 * Animation of the income label, which floats up above the figure's head. `from` and `to` are y positions in pixels.
 */
const INCOME_ANIMATION = { from: 230, to: 60, ms: 1600 };

/** Display stand of the suit show: a figure that wears the suit, or an empty dress form. */
export class ClothingSuitShowSeatItem extends ClothingSuitShowSeatItemUI {
  /**
   * Shows the suit on this stand. Resolves when the figure is dressed. `isHers`: whether this is the player's own show,
   * in which a tap on the stand changes the suit.
   */
  show(theme: SuitShowTheme, seat: CmdClothingSuitShowSeatInfo, isHers = true): Promise<void> {
    const { seatRefId, playerId, suitRefId, playerName } = seat;
    const place = ClothingSuitShowSeatRefMgr.it.getRef(seatRefId);
    const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
    const isOn = playerId > 0 && suit !== null;
    const running = ClothingSuitShowProxy.re.getClothingSuitShowBO().getCurClothingSuitShowRef();
    this.boxFemale.visible = isOn;
    this.boxLock.visible = !isOn;
    this.imgSee.visible = isOn;
    this.labProfit.visible = isOn;
    this.labAssistPlayer.visible = isOn && isHers && playerId !== GlobalData.player.playerId;
    this.lbOwner.text = StringUtil.format(Language.x9, playerName);
    this.labBooth.text = place?.name ?? '';
    this.boxSkipSuit.clickHandler =
      isHers && place
        ? () => {
            const dialog =
              place.type === SeatType.free ? 'ClothingSuitShowThemeFreeDialog' : 'ClothingSuitShowThemeDialog';
            pushView(this, dialog, [seatRefId, theme]);
          }
        : null;
    if (!isOn) return Promise.resolve();
    const share = running ? bonusIncome(running, suitBonus(running, suit)) : 0;
    this.labProfit.text = `${Language.p724}+${share}${Language.hx58}`;
    this.lbGain.text = `+${share}`;
    this.imgSee.clickHandler = () => pushView(this.imgSee, 'CommonClothingActivityPreView', [suitRefId, BACKDROP]);
    return new Promise((done) => DressHelper.putModelWithSuit(this.boxFemale, suitRefId, () => done(), true));
  }

  /** Animates the suit's income per minute above the figure, without paying income. Skips empty stands. */
  earn(): void {
    const { lbGain } = this;
    if (!this.labProfit.visible) return;
    lbGain.alpha = 1;
    lbGain.y = INCOME_ANIMATION.from;
    tween(lbGain, { y: INCOME_ANIMATION.to, alpha: 0 }, INCOME_ANIMATION.ms, { ease: ease.quadIn, replace: true });
  }
}
