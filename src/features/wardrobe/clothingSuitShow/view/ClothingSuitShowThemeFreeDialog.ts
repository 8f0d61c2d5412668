import { GlobalData } from '#data/player/GlobalData';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { ClothingSuitRefMgr, type Suit } from '#features/wardrobe/dress/DressRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Compare } from '#framework/util/Compare';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { ClothingSuitShowThemeFreeDialogUI } from '#ui/clothingSuitShow/ClothingSuitShowThemeFreeDialog';
import { fillSeatDialog, type SeatDialogArgs } from './seatDialog';

/** Sort order of the suits: owned suits first, then by highest bonus, most stars, and id. */
const order = Compare.start<Suit>(({ refId }) => DressProxy.re.isGetSuit(refId))
  .reverse()
  .then(({ clothingSuitFreeShowBuff }) => clothingSuitFreeShowBuff)
  .reverse()
  .then(({ star }) => star)
  .reverse()
  .then(({ refId }) => refId)
  .end();

/** Dialog to choose the suit for the display stand that takes suits of any type. */
export class ClothingSuitShowThemeFreeDialog extends view(
  ClothingSuitShowThemeFreeDialogUI,
  eOpenRefId.fashionShow,
)<SeatDialogArgs> {
  protected override listens(): EventHandlers {
    const { ClothingSuitShowInfo, ClothingSuitShowPutOff, ClothingSuitShowPutOn } = CmdCode;
    return onAny([ClothingSuitShowInfo, ClothingSuitShowPutOn, ClothingSuitShowPutOff], this.updateUI);
  }

  protected override updateUI(): void {
    const tarPlayerId = GlobalData.player.playerId;
    const choices = ClothingSuitRefMgr.it
      .getAllRefs()
      .sort(order)
      .map((suit) => ({ clothingSuitRef: suit, tarPlayerId, bonus: suit.clothingSuitFreeShowBuff }));
    fillSeatDialog(this.ui, this.args, choices);
  }
}
