import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { PosedFigure } from '#features/wardrobe/dress/PosedFigure';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SpokesmanStatueUI } from '#ui/spokesman/item/SpokesmanStatue';
import { SpokesmanProxy } from '../../SpokesmanProxy';
import { showSpokesmanTitle } from '../showSpokesmanTitle';

const { FuncOpenBc, HourRefreshBc, SpokesmanHistory, SpokesmanInfo, SpokesmanRedPackage, SpokesmanRedPacketBc } =
  CmdCode;
const { SpokesmanGlobalRedPackage, SpokesmanGuildRedPackage, SpokesmanRedPacketGet, SpokesmanWish } = CmdCode;

/** On the city's square: who speaks for all servers, as she was dressed when she was named. */
export class SpokesmanStatue extends SpokesmanStatueUI {
  private readonly figure = new PosedFigure(this.roleBox);

  constructor() {
    super();
    this.on('click', this, () => pushView(this, 'SpokesmanCountView'));
    RPMgr.setNode(this.imgPedestal, RPPathMgr.prePath(eOpenRefId.spokesman));
    AppFacade.it.listen(
      this,
      onAny(
        [
          FuncOpenBc,
          // She comes back when the night of a settlement is over.
          HourRefreshBc,
          SpokesmanInfo,
          SpokesmanHistory,
          SpokesmanWish,
          NotifyName.SpokesmanSettlementTime,
          SpokesmanRedPackage,
          SpokesmanGuildRedPackage,
          SpokesmanGlobalRedPackage,
          SpokesmanRedPacketBc,
          SpokesmanRedPacketGet,
        ],
        this.refresh,
      ),
    );
    this.refresh();
  }

  refresh(): void {
    const isOpen = OpenMgr.checkOpenId(eOpenRefId.spokesman);
    const spokesman = isOpen && !SpokesmanProxy.re.isSettlementTime ? SpokesmanProxy.re.curVO : null;
    this.visible = spokesman !== null;
    if (!spokesman) return;
    this.lbDyrName.text = spokesman.playerName;
    showSpokesmanTitle(this.imgTitle, this.lbTitle);
    const state = stateNow();
    this.dryStateImg.visible = state !== '';
    this.lbDyrState.text = state;
    void this.figure.pose(spokesman.clothingRefIds, false);
  }
}

/** What waits for the player there. */
function stateNow(): string {
  const { infoVO, isSpokesman, rpNum } = SpokesmanProxy.re;
  if (isSpokesman) return infoVO.getIsHasRedBag() ? Language.zz82 : '';
  if (!infoVO.wish) return Language.zz81;
  return rpNum > 0 ? Language.zz85 : '';
}
