import { GlobalData } from '#data/player/GlobalData';
import type { FunctionOpenRef } from '#data/ref/tables/CommonRefs';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { VipUnlockItemUI } from '#ui/kit/item/VipUnlockItem';
import { kitHooks } from '../hooks';

/** Returns a smaller font size for longer texts, because the names of month cards can be long. */
const sizeFor = (length: number): number => (length > 6 ? 14 : length > 5 ? 16 : 18);

/** Badge on a locked control. Names the VIP level or month card that unlocks the control. */
export class VipUnlockItem extends VipUnlockItemUI {
  private format = '';
  private row: FunctionOpenRef | null = null;
  private card: { readonly name: string } | null = null;

  constructor() {
    super();
    this.centerX = 0;
    this.y = -18;
    AppFacade.it.listen(this, {
      [NotifyName.FUC_OPEN_NEW]: (ids) => {
        if (this.row && ids.includes(this.row.refId)) this.destroy();
        else this.show();
      },
    });
  }

  /** Replaces the badge's default text. "{0}" stands for the VIP level or month card that unlocks the control. */
  set strFormat(value: string) {
    this.format = value;
    this.show();
  }

  set dataSource(value: FunctionOpenRef | null) {
    this.row = value;
    this.show();
  }

  set monthCard(value: { readonly name: string } | null) {
    this.card = value;
    this.show();
  }

  private show(): void {
    const { row, card, format } = this;
    const level = row && (row.vipOpen || kitHooks.vipThatOpens(row.refId));
    const opener = card?.name || level;
    const words = format || (card ? Language.p1002 : Language.p1001);
    this.lblUnlock.text = opener ? StringUtil.format(words, opener) : '';
    if (card) this.lblUnlock.fontSize = sizeFor(this.lblUnlock.text.length);
    this.visible = this.lblUnlock.text !== '' && !GlobalData.player.isNewcomer;
  }
}
