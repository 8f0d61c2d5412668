import { PathUtil } from '#framework/util/PathUtil';
import { PassCardUI } from '#ui/monthCard/item/PassCard';

/** Picture of a month card or privilege. `note` is the text for its duration or the remaining time. */
export class PassCard extends PassCardUI {
  show(picture: number | string, name: string, note: string): void {
    this.imgCard.skin = PathUtil.getPassCard(picture);
    this.lbName.text = name;
    this.lbNote.text = note;
  }
}
