import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { NotificationName } from '#framework/facade/Notification';
import { gameHooks } from '#framework/hooks';
import { SMediator } from '#framework/view/SMediator';
import { CmdCode } from '#protocol/codes';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { DollarRewardRefMgr } from '../../building/BuildingRefs';
import { TaskProxy } from '../../task/TaskProxy';
import { canTake, openMoneyTargets, progressText } from '../targets';

/** On the main city: how far the next money target is, as long as there is one. */
export class MoneyTargetBox extends SMediator {
  static override readonly NAME: string = 'MoneyTargetBox';

  override listNotificationInterests(): readonly NotificationName[] {
    return [CmdCode.DollarRewardInfo, CmdCode.DollarRewardTake, CmdCode.DollarRewardInfoBc, CmdCode.FuncOpenBc];
  }

  override handleNotification(): void {
    this.refresh();
  }

  override onRegister(): void {
    const { boxMakeMoney } = this.ui;
    boxMakeMoney.on('click', this, () => openMoneyTargets(boxMakeMoney));
    this.refresh();
  }

  private get ui(): MainCityViewUI {
    return this.view as MainCityViewUI;
  }

  private refresh(): void {
    const { boxMakeMoney, imgMakeMoney, lbMakeMoney } = this.ui;
    const target = DollarRewardRefMgr.it.getDollarRewardRefById(TaskProxy.re.getMakeMoneyTask());
    boxMakeMoney.visible = !!target && !gameHooks.functionClosed(eOpenRefId.makeMoney);
    if (!target) return;
    lbMakeMoney.text = progressText(target);
    imgMakeMoney.getChildByName('imgRedPoint')!.visible = canTake(target);
  }
}
