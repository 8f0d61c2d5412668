import { PathUtil } from '#framework/util/PathUtil';
import { WelfareRechargeEggBallItemUI } from '#ui/rechargeEgg/item/WelfareRechargeEggBallItem';
import type { EggKind } from '../../DyRechargeEggProxy';
import { formatEggFactor } from '../../RechargeEggRules';

export class WelfareRechargeEggBallItem extends WelfareRechargeEggBallItemUI {
  setData({ icon, rate, word }: EggKind): void {
    this.imgBall.skin = PathUtil.getRechargeEgg(icon);
    this.imgWord.skin = PathUtil.getRechargeEgg(word);
    this.clipRate.text = `X${formatEggFactor(rate)}`;
  }
}
