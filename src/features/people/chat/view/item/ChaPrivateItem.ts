import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { PointerEvent } from '#engine/Stage';
import { ColorConsts } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import type { CmdPrivateChatTab } from '#protocol/net';
import { ChaPrivateItemUI } from '#ui/chat/item/ChaPrivateItem';
import { ChatPrivateProxy } from '../../ChatPrivateProxy';
import { ChatProxy } from '../../ChatProxy';
import { MsgUtil } from '../../MsgUtil';
import { sendTimeOf } from '../../records';

/** Row in the list of private chats: the other player and the last message. */
export class ChaPrivateItem extends ChaPrivateItemUI {
  set dataSource(partner: CmdPrivateChatTab) {
    const { playerId, playerName, playerPersonality, vipLevel, lastMsg, lastSendTime } = partner;
    this.viewHead.setData(playerPersonality);
    this.viewHead.setVip(vipLevel);
    this.labName.text = playerName;
    this.labTime.text = TimerUtils.timerToStringData3(sendTimeOf({ sendTime: lastSendTime }));
    this.html.color = ColorConsts.YELLOW5;
    this.html.html = MsgUtil.written(lastMsg);
    const num = ChatPrivateProxy.re.getPrivateNotReadCountById(playerId);
    RPMgr.setIcon(num > 0, this.boxNum, ERPIconType.Number, { num });
    const { btnEliminate } = this;
    btnEliminate.clickHandler = (tap: PointerEvent) => {
      // Stop the tap event here. Otherwise, it would also open the chat.
      tap.stopPropagation();
      UIHelper.showConfirmView(HtmlTextUtil.format(Language.p288, playerName), () =>
        submit(btnEliminate, () => ChatProxy.re.sendClearPrivateChat(playerId)),
      );
    };
  }
}
