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

/** Statue of the spokesman on the city's square, in the outfit that the spokesman wore when the term began. */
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
          // Checked each hour: the statue is hidden in the night before a new spokesman is named.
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
    const state = reminderText();
    this.dryStateImg.visible = state !== '';
    this.lbDyrState.text = state;
    void this.figure.pose(spokesman.clothingRefIds, false);
  }
}

/** Text about what the player can still do at the spokesman's statue today. Empty if nothing is left. */
function reminderText(): string {
  const { infoVO, isSpokesman, rpNum } = SpokesmanProxy.re;
  if (isSpokesman) return infoVO.getIsHasRedBag() ? Language.zz82 : '';
  if (!infoVO.wish) return Language.zz81;
  return rpNum > 0 ? Language.zz85 : '';
}
