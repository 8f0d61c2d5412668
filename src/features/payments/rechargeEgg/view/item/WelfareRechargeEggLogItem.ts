import { Language } from '#framework/Language';
import type { CmdDyRechargeEggLog } from '#protocol/net';
import { WelfareRechargeEggLogItemUI } from '#ui/rechargeEgg/item/WelfareRechargeEggLogItem';
import { DyRechargeEggProxy } from '../../DyRechargeEggProxy';
import { formatEggFactor } from '../../RechargeEggRules';

export class WelfareRechargeEggLogItem extends WelfareRechargeEggLogItemUI {
  setData({ playerName, ballId }: CmdDyRechargeEggLog): void {
    const egg = DyRechargeEggProxy.re.eggOf(ballId);
    this.txtName.text = playerName;
    this.txtRate.text = egg ? `${formatEggFactor(egg.rate)}${Language.p82}` : '';
  }
}
