import { gameHooks } from '#framework/hooks';
import { LuckyCatBuildTipsUI } from '#ui/luckyCat/item/LuckyCatBuildTips';
import { LuckyCatProxy } from '../../LuckyCatProxy';

/** Hint beside a shop's name plate, visible while the daily reward of the shop's lucky cat is available. */
export class LuckyCatBuildTips extends LuckyCatBuildTipsUI {
  show(building: number): void {
    const cat = LuckyCatProxy.re.getLuckyCatVO(building);
    this.visible = !gameHooks.hideRecharge() && (cat?.canDailyReward() ?? false);
    this.imgCat.skin = this.visible ? `ui/luckyCat/cat${building}.png` : '';
  }
}
