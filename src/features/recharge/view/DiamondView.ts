import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { type Listens, on } from '#framework/facade/Bodies';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { DiamondViewUI } from '#ui/recharge/DiamondView';
import { DynamicActivityProxy } from '../../activity/DynamicActivityProxy';
import { DyRechargeEggProxy } from '../../rechargeEgg/DyRechargeEggProxy';
import { REST_MS, RechargeProxy } from '../RechargeProxy';

/** Diamonds for sale. */
export class DiamondView extends view(DiamondViewUI, 0, BaseTabMediator) {
  /** One order at a time. */
  private isResting = false;

  protected override listens(): Listens {
    const { DyRechargeEggInfo, DyRechargeEggRechargeBc, PaySuccess, ProductInfo } = CmdCode;
    return {
      ...on([ProductInfo, PaySuccess, DyRechargeEggInfo, DyRechargeEggRechargeBc], this.updateUI),
      [CmdCode.PlayerBc]: () => this.ui.vipInfo.update(),
    };
  }

  protected override onInitUI(): void {
    const { list } = this.ui;
    list.tapHandler = (_item, cell, index) => this.order(cell, index);
    this.askForEgg();
  }

  /** Which egg makes the next payment worth more has to be known before she pays. */
  private askForEgg(): void {
    const [activity] = DynamicActivityProxy.re.getActivityVOs(CmdEnumActivityType.rechargeEgg);
    const { re } = DyRechargeEggProxy;
    if (activity && !re.info.curBallId) void re.requestRechargeEggInfo(activity.activityId);
  }

  protected override updateUI(): void {
    const { boxNone, list, vipInfo } = this.ui;
    list.array = RechargeProxy.re.getRechargeVOByPayType(CmdPayType.Diamond);
    boxNone.visible = list.length === 0;
    vipInfo.update();
  }

  override byTabChanged(): void {
    this.updateUI();
  }

  private order(tapped: Node, index: number): void {
    if (this.isResting) return;
    this.isResting = true;
    clock.once(REST_MS, this, () => {
      this.isResting = false;
    });
    ask(tapped, () => RechargeProxy.re.requestGetGameOrderId(this.ui.list.array[index]));
  }
}
