/*
 * Shows who gives a red packet, the blessing and the reward, and lets the player take it. The
 * packet comes in as the view's argument, while the festival record decides whether it has been
 * taken. That decision selects the button's picture and whether a tap does anything.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { BreathScript } from '#kit/script/BreathScript';
import { submit } from '#kit/view/tap';
import { RedPackGetDialogUI } from '#ui/spring/RedPackGetDialog';
import { isRedPackReceived, type RedPack, redPackGiver } from '../festival';
import { SpringProxy } from '../SpringProxy';

const [WHOLE, BROKEN] = ['ui/spring/cjhd_07.png', 'ui/spring/cjhd_07_1.png'];

/** Content of a red packet, with a button to take it. */
export class RedPackGetDialog extends view(RedPackGetDialogUI)<RedPack> {
  protected override updateUI(): void {
    const { btnGet, imgPortrait, imgTip, lbBless, lbName, listItem } = this.ui;
    const { bless, refId, reward, tip } = this.args;
    const { name, picture } = redPackGiver(this.args);
    const record = SpringProxy.re.records.get();
    // Without a record the packet counts as taken, so the button stays inactive and the code below
    // can rely on `record`.
    const isTaken = !record || isRedPackReceived(record, this.args);
    imgPortrait.skin = PathUtil.getPaintingLargeBase(picture);
    imgTip.skin = PathUtil.getSpringPicture(tip);
    lbName.text = StringUtil.format(Language.w247, name);
    lbBless.text = bless;
    listItem.array = ItemUtils.design2itemList(reward);
    btnGet.skin = isTaken ? BROKEN : WHOLE;
    if (isTaken) return;
    btnGet.addScript(BreathScript);
    btnGet.clickHandler = () => {
      // The request is started before the dialog closes, and closing doesn't wait for the answer.
      void submit(btnGet, () => SpringProxy.re.sendSpringFestivalRedPackReward(record.activity.activityId, refId));
      this.destroy();
    };
  }
}
