import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { on } from '#framework/facade/Bodies';
import { NotifyName } from '#framework/facade/NotifyName';
import { open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { RedpacketEntryUI } from '#ui/redpacket/item/RedpacketEntry';
import { OpenMgr } from '../../../funcOpen/OpenMgr';
import { RedPacketProxy } from '../../RedPacketProxy';

/** In the chat: the way to all packets, and how many wait. It works by itself. */
export class RedpacketEntry extends RedpacketEntryUI {
  override $varName = 'RedpacketEntry';

  constructor() {
    super();
    this.clickHandler = () => open(this, 'RedpacketInfoDialog');
    AppFacade.it.listen(this, on([NotifyName.REDPACK_COUNT_REFRESH, CmdCode.FuncOpenBc], this.update));
    this.update();
  }

  private update(): void {
    this.visible = OpenMgr.checkOpenId(eOpenRefId.Redpacket);
    this.num.setReadNum(RedPacketProxy.re.getMinCount());
  }
}
