import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Compare } from '#framework/util/Compare';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ClothingSuitShowThemeDialogUI } from '#ui/clothingSuitShow/ClothingSuitShowThemeDialog';
import type { ClothingSuitShowaAssistBO } from '../ClothingSuitShowBO';
import { ClothingSuitShowProxy } from '../ClothingSuitShowProxy';
import { suitBonus } from '../SuitShowRules';
import { fillSeatDialog, isSuitAvailable, type SeatDialogArgs } from './seatDialog';

const { ClothingSuitShowInfo, ClothingSuitShowPutOn, ClothingSuitShowPutOff, ClothingSuitShowHelpChangeBc } = CmdCode;

/** Sort order of the suits: owned and borrowed suits first, then by highest bonus, most stars, and id. */
const order = Compare.start<ClothingSuitShowaAssistBO>(isSuitAvailable)
  .reverse()
  .then(({ clothingSuitRef }) => clothingSuitRef.clothingSuitShowBuff)
  .reverse()
  .then(({ clothingSuitRef }) => clothingSuitRef.star)
  .reverse()
  .then(({ clothingSuitRef }) => clothingSuitRef.refId)
  .end();

/** Dialog to choose the suit for a theme stand. Lists suits that fit the theme, and borrowed suits. */
export class ClothingSuitShowThemeDialog extends view(
  ClothingSuitShowThemeDialogUI,
  eOpenRefId.fashionShow,
)<SeatDialogArgs> {
  protected override listens(): EventHandlers {
    return onAny(
      [ClothingSuitShowInfo, ClothingSuitShowPutOn, ClothingSuitShowPutOff, ClothingSuitShowHelpChangeBc],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const { btnRequest } = this.ui;
    btnRequest.clickHandler = () => pushView(btnRequest, 'ClothingSuitShowHelpDialog');
  }

  protected override updateUI(): void {
    const [, theme] = this.args;
    const show = ClothingSuitShowProxy.re.getClothingSuitShowBO();
    const running = show.getCurClothingSuitShowRef() ?? theme;
    const choices = show.getThemeSuit(theme).sort(order);
    fillSeatDialog(
      this.ui,
      this.args,
      choices.map((choice) => ({ ...choice, bonus: suitBonus(running, choice.clothingSuitRef) })),
    );
  }
}
