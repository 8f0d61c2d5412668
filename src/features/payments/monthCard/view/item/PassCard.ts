import { PathUtil } from '#framework/util/PathUtil';
import { PassCardUI } from '#ui/monthCard/item/PassCard';

/** A card that is bought for a time or for ever. The note says how long it lasts, or what is left of it. */
export class PassCard extends PassCardUI {
  show(picture: number | string, name: string, note: string): void {
    this.imgCard.skin = PathUtil.getPassCard(picture);
    this.lbName.text = name;
    this.lbNote.text = note;
  }
}
