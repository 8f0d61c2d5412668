import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { RedpacketEntryUI } from '#ui/redpacket/item/RedpacketEntry';
import { redPacketCtrl } from '../../badges';

/** Button in the chat that opens the list of red packets. Shows how many the player can take. */
export class RedpacketEntry extends RedpacketEntryUI {
  constructor() {
    super();
    this.clickHandler = () => pushView(this, 'RedpacketInfoDialog');
    RPMgr.setNode(this.boxNum, redPacketCtrl.path('info'), ERPIconType.Number);
    AppFacade.it.listen(this, { [CmdCode.FuncOpenBc]: this.update });
    this.update();
  }

  private update(): void {
    this.visible = OpenMgr.checkOpenId(eOpenRefId.Redpacket);
  }
}
