import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { retryRequest } from '#framework/net/retryRequest';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { ClothingSuitShowTarPlayerViewUI } from '#ui/clothingSuitShow/ClothingSuitShowTarPlayerView';
import { ClothingSuitShowProxy } from '../ClothingSuitShowProxy';
import { showSeats } from './showSeats';

/** View for visiting another player's suit show. Shows the suits on display for the running theme. */
export class ClothingSuitShowTarPlayerView extends view(
  ClothingSuitShowTarPlayerViewUI,
  eOpenRefId.fashionShow,
)<number> {
  protected override listens(): EventHandlers {
    const { ClothingSuitShowGlobalInfoChangeBc, ClothingSuitShowVisit } = CmdCode;
    return { [ClothingSuitShowVisit]: this.showVisit, [ClothingSuitShowGlobalInfoChangeBc]: this.visit };
  }

  protected override onInitUI(): void {
    this.visit();
  }

  private visit(): void {
    void retryRequest(() => ClothingSuitShowProxy.re.sendCmdClothingSuitShowVisitReqMsg(this.args), 2);
  }

  private showVisit(): void {
    const { ui } = this;
    const show = ClothingSuitShowProxy.re.getClothingSuitShowBO();
    const theme = show.getCurClothingSuitShowRef();
    if (!theme) return;
    ui.list.array = [theme];
    ui.labNotOpen.text = show.getTarPlayerName() + Language.x11;
    void showSeats(ui, theme, show.getShowTarPlayerSeatInfo, false);
  }
}
