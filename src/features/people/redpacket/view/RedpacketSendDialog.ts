import { view } from '#framework/view/view';
import { RedpacketSendDialogUI } from '#ui/redpacket/RedpacketSendDialog';
import { redPacketStyle } from '../looks';
import { sendRedPacket, type UnsentPacket } from '../sendRedPacket';
import { showRedPacket } from './showRedPacket';

/** Offers to send a new red packet now. Otherwise the player can send it from the list later. */
export class RedpacketSendDialog extends view(RedpacketSendDialogUI)<UnsentPacket> {
  protected override updateUI(): void {
    const { btnAfter, btnSend, lbTitle } = this.ui;
    showRedPacket(this.ui, this.args.refId);
    lbTitle.text = redPacketStyle(this.args.refId).row?.name ?? '';
    btnAfter.clickHandler = () => this.destroy();
    btnSend.clickHandler = () => {
      if (sendRedPacket(btnSend, this.args)) this.destroy();
    };
  }
}
