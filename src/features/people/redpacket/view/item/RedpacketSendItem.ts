import { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { RedpacketSendItemUI } from '#ui/redpacket/item/RedpacketSendItem';
import { redPacketStyle } from '../../looks';
import { sendRedPacket, type UnsentPacket } from '../../sendRedPacket';

/** Red packet that the player hasn't sent yet. */
export class RedpacketSendItem extends RedpacketSendItemUI {
  set dataSource(own: UnsentPacket) {
    const { isWorld, packet, row } = redPacketStyle(own.refId);
    this.imgBg.skin = packet;
    this.imgRedpacket.skin = new ItemVO(own.refId, 1).getItemIcon();
    this.lbType.text = isWorld ? Language.kk39 : Language.kk40;
    this.lbName.text = row?.name ?? '';
    this.lbCount.text = row?.diamondCount ?? '';
    this.btnSend.clickHandler = () => void sendRedPacket(this.btnSend, own);
  }
}
