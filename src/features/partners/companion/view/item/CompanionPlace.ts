import { RPMgr } from '#data/redpoint/RPMgr';
import { gameHooks } from '#framework/hooks';
import { CompanionPlaceUI } from '#ui/companion/item/CompanionPlace';
import type { CompanionSlot } from '../../companionSlots';

/** Shows a `CompanionSlot` on a partner's page: the partner's vehicle or pet, or an icon if the slot is empty. */
export class CompanionPlace extends CompanionPlaceUI {
  private drawnKind = 0;

  show(talent: number, place: CompanionSlot | undefined): void {
    this.visible = place !== undefined && gameHooks.functionClosed(place.fnId) === '';
    if (!place || !this.visible) return;
    const kind = place.kindOf(talent);
    this.boxEmpty.visible = kind === 0;
    this.imgIcon.skin = place.icon;
    if (kind !== this.drawnKind) {
      this.drawnKind = kind;
      this.boxPicture.destroyChildren();
      if (kind) place.draw(kind, this.boxPicture);
    }
    RPMgr.setNode(this, place.badge(talent));
    this.clickHandler = () => place.open(talent, this);
  }
}
