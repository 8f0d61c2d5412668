import { Language } from '#framework/Language';
import type { CmdCustomizeInfo } from '#protocol/net';
import { DressPlanItemUI } from '#ui/dress/item/DressPlanItem';

/** Saved outfit that the player can select, or an empty slot. */
export class DressPlanItem extends DressPlanItemUI {
  setData(plan: CmdCustomizeInfo | null | undefined): void {
    this.txtName.text = plan?.name ?? Language.p66;
  }

  select(on: boolean): void {
    this.imgBG.skin = on ? 'ui/kit/cardOn.png' : 'ui/kit/card.png';
  }
}
