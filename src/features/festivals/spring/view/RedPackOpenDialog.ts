/*
 * Presents a closed red packet with its giver, date and blessing. The packet is the view's
 * argument and is passed on unchanged to `RedPackGetDialog` on a tap, so both dialogs show the
 * same one; nothing is claimed here.
 */
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { RedPackOpenDialogUI } from '#ui/spring/RedPackOpenDialog';
import { parseRedPackDate, type RedPack, redPackGiver } from '../festival';

/** Offers today's red packet, still closed. A tap on it shows the content. */
export class RedPackOpenDialog extends view(RedPackOpenDialogUI)<RedPack> {
  protected override updateUI(): void {
    const { imgEnvelope, imgHead, imgHeadFrame, imgSpecial, lbBless, lbDate, lbName } = this.ui;
    const { name, picture } = redPackGiver(this.args);
    const isSpecial = this.args.isSpecial === 1;
    imgHead.skin = PathUtil.getHeadImgUrl(picture);
    imgHeadFrame.visible = !isSpecial;
    imgSpecial.visible = isSpecial;
    lbName.text = StringUtil.format(Language.w247, name);
    // "正月初一#开门大吉" is displayed as "正月初一 开门大吉". A text without "#" keeps a trailing space.
    lbDate.text = parseRedPackDate(this.args).join(' ');
    lbBless.text = this.args.bless;
    imgEnvelope.clickHandler = () => {
      this.destroy();
      pushView(imgEnvelope, 'RedPackGetDialog', this.args);
    };
  }
}
