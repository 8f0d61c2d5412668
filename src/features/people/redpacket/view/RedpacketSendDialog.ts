import { view } from '#framework/view/view';
import { RedpacketSendDialogUI } from '#ui/redpacket/RedpacketSendDialog';
import { packetLook } from '../looks';
import { type Packet, sendPacket } from '../sendPacket';
import { showPacket } from './showPacket';

/** Offers to send a new red packet now. Otherwise the player can send it from the list later. */
export class RedpacketSendDialog extends view(RedpacketSendDialogUI)<Packet> {
  protected override updateUI(): void {
    const { btnAfter, btnSend, lbTitle } = this.ui;
    showPacket(this.ui, this.args.refId);
    lbTitle.text = packetLook(this.args.refId).row?.name ?? '';
    btnAfter.clickHandler = () => this.destroy();
    btnSend.clickHandler = () => {
      if (sendPacket(btnSend, this.args)) this.destroy();
    };
  }
}
