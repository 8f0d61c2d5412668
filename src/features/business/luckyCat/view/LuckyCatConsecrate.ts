/*
 * Draws the cat of the shop whose id is the view's argument, and passes the player's two actions
 * to `LuckyCatProxy`. A tap changes nothing here directly: the proxy stores the answer, and the
 * level-up, daily reward and item messages lead to `updateUI`, which redraws everything from the
 * proxy and the design tables. The shop needs a cat of level 1 or higher, since the cat and its
 * level row are read without a check.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { showCentred } from '#kit/list/fitList';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { LuckyCatConsecrateUI } from '#ui/luckyCat/LuckyCatConsecrate';
import { canFeedCat } from '../badges';
import { LuckyCatProxy } from '../LuckyCatProxy';
import type { LuckyCatVO } from '../LuckyCatVO';

/** View of a shop's lucky cat, where the player claims the daily reward and feeds the cat to level it up. */
export class LuckyCatConsecrate extends view(LuckyCatConsecrateUI)<number> {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.BuildingCatLevelUp, CmdCode.BuildingDailyReward], this.updateUI),
      // Only a change of this cat's food matters here, because it can change whether the cat can
      // be fed.
      [CmdCode.ItemBc]: (ids) => ids.includes(this.cat.getBuildingCatRef()!.levelItemId) && this.updateUI(),
    };
  }

  private get cat(): LuckyCatVO {
    return LuckyCatProxy.re.getLuckyCatVO(this.args)!;
  }

  protected override onInitUI(): void {
    const { imgCat, btnLevelUp, btnReward } = this.ui;
    imgCat.on('click', this, this.stroke);
    btnLevelUp.clickHandler = () => this.feed();
    btnReward.clickHandler = () => pushView(btnReward, 'LuckyCatReward', this.args);
  }

  protected override updateUI(): void {
    const { ui, cat, args: building } = this;
    const { levelItemId } = cat.getBuildingCatRef()!;
    // At the highest level, `next` is the same row as `now`, so reading it below still works; the
    // rise of 0 is then hidden.
    const [now, next, isMax] = [cat.getCatLevelRef()!, cat.getCatNextLevelRef()!, cat.isMax()];
    const shop = BuildingRefMgr.it.getBuildingRefById(building)!.name;
    ui.imgCat.skin = `ui/luckyCat/cat${building}.png`;
    ui.boxDaily.visible = cat.canDailyReward();
    // Shop ids start at 1 but the names at index 0, so shop 1 takes entry 0.
    ui.lblName.text = `${Language.catNames[building - 1]} Lv.${cat.catLevel}`;
    ui.lblDesc.text = `${StringUtil.format(Language.m86, shop)}，${now.desc}`;
    ui.lblEffect.text = `+${MathUtil.brief(now.makeMoneySpeed)}${Language.b30}`;
    ui.boxRise.visible = !isMax;
    ui.lblRise.text = `${next.makeMoneySpeed - now.makeMoneySpeed}${Language.b30}`;
    ui.lblTips.text = isMax ? Language.m89 : StringUtil.format(Language.m77, cat.catLevel + 1);
    ui.lblExplain.text = isMax ? Language.p591 : StringUtil.format(Language.m88, shop);
    ui.lblExplain.fontSize = isMax ? 40 : 24;
    ui.listReward.visible = !isMax;
    ui.listReward.array = ItemUtils.design2itemList(next.reward);
    ui.listCost.parent!.visible = !isMax;
    // The price of a level-up stands in the current row: going from level 3 to 4 costs the
    // `costCount` of row 3.
    showCentred(ui.listCost, [new ItemVO(levelItemId, now.costCount)]);
    ui.btnLevelUp.visible = !isMax;
    ui.btnLevelUp.gray = !canFeedCat(building);
    RPMgr.setIcon(canFeedCat(building), ui.btnLevelUp);
  }

  /**
   * The cat can be tapped at any time, so the check runs on each tap and a tip answers when no
   * reward is due.
   */
  private stroke(): void {
    const { imgCat } = this.ui;
    if (this.cat.canDailyReward()) void submit(imgCat, () => LuckyCatProxy.re.sendBuildingDailyReward(this.args));
    else gameHooks.showTips(Language.m80);
  }

  /**
   * Repeats the check that grays the button. The same tip covers too little food, the highest
   * level and hidden purchases.
   */
  private feed(): void {
    if (canFeedCat(this.args))
      void submit(this.ui.btnLevelUp, () => LuckyCatProxy.re.sendBuildingCatLevelUp(this.args));
    else gameHooks.showTips(Language.m81);
  }
}
