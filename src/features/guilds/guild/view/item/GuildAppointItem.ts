import { GuildAppointItemUI } from '#ui/guild/item/GuildAppointItem';

/** Option in `GuildAppointDialog`: a new job for the member, or expelling the member. */
export class GuildAppointItem extends GuildAppointItemUI {
  show(words: string, icon: string, isHers: boolean, choose: () => void): void {
    this.imgCard.skin = `ui/kit/${isHers ? 'cardOn' : 'row'}.png`;
    this.imgIcon.skin = `ui/kit/icon/${icon}.png`;
    this.lbDesc.text = words;
    this.imgCheck.visible = isHers;
    this.clickHandler = choose;
  }
}
