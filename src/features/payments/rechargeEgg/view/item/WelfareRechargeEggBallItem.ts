import { PathUtil } from '#framework/util/PathUtil';
import { WelfareRechargeEggBallItemUI } from '#ui/rechargeEgg/item/WelfareRechargeEggBallItem';
import type { Egg } from '../../DyRechargeEggProxy';
import { formatEggRate } from '../../RechargeEggRules';

export class WelfareRechargeEggBallItem extends WelfareRechargeEggBallItemUI {
  setData({ icon, rate, word }: Egg): void {
    this.imgBall.skin = PathUtil.getRechargeEgg(icon);
    this.imgWord.skin = PathUtil.getRechargeEgg(word);
    this.clipRate.text = `X${formatEggRate(rate)}`;
  }
}
