import { DollarRewardRefMgr } from '#features/business/building/BuildingRefs';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Global } from '#framework/util/Global';
import { SMediator } from '#framework/view/SMediator';
import { CmdCode } from '#protocol/codes';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { canClaimMoneyTarget, moneyProgressText, openMoneyTargets } from '../targets';

/** Progress towards the next money target, shown in the main city until all rewards are claimed. */
export class MoneyTargetBox extends SMediator {
  static override readonly NAME: string = 'MoneyTargetBox';

  protected override listens(): EventHandlers {
    const { DollarRewardInfo, DollarRewardTake, DollarRewardInfoBc, FuncOpenBc } = CmdCode;
    return onAny([DollarRewardInfo, DollarRewardTake, DollarRewardInfoBc, FuncOpenBc], this.refresh);
  }

  override onRegister(): void {
    const { boxMakeMoney } = this.ui;
    boxMakeMoney.on('click', this, () => openMoneyTargets(boxMakeMoney));
    this.refresh();
  }

  private get ui(): MainCityViewUI {
    return this.view as MainCityViewUI;
  }

  /** Updates the progress. The box is only visible on the street tab of the main city. */
  refresh(): void {
    const { boxMakeMoney, imgMakeMoney, lbMakeMoney } = this.ui;
    const target = DollarRewardRefMgr.it.getDollarRewardRefById(TaskProxy.re.getMakeMoneyTask());
    const isStreet = Global.curMainCityTab === MainCityTab.mainShop;
    boxMakeMoney.visible = !!target && isStreet && !gameHooks.functionClosed(eOpenRefId.makeMoney);
    if (!target) return;
    lbMakeMoney.text = moneyProgressText(target);
    imgMakeMoney.getChildByName('imgRedPoint')!.visible = canClaimMoneyTarget(target);
  }
}
