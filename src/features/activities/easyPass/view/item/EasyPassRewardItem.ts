import { ItemUtils } from '#data/item/ItemUtils';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ItemBox } from '#kit/item/ItemBox';
import { pushView, submit } from '#kit/view/tap';
import { EasyPassRewardItemUI } from '#ui/easyPass/item/EasyPassRewardItem';
import { EasyPassProxy } from '../../EasyPassProxy';
import type { PassLevelRow } from '../../EasyPassRules';

const SPECIAL = 1;

/** Rewards of one level: the basic one for all players, and the advanced one for those who bought the pass. */
export class EasyPassRewardItem extends EasyPassRewardItemUI {
  set dataSource(row: PassLevelRow) {
    this.setData(row);
  }

  setData(row: PassLevelRow): void {
    const { re } = EasyPassProxy;
    const { btnTake, imgTake, imgLock, imgRow, listBase, listPlus, txtLevel } = this;
    const isAhead = row.level > re.getLevel();
    const [hasBase, hasPlus] = [re.canTakeBaseReward(row), re.canTakePlusReward(row)];
    txtLevel.text = `LV${row.level}`;
    imgRow.skin = `ui/kit/${row.special === SPECIAL ? 'cardOn' : 'row'}.png`;
    imgLock.visible = !re.isBuyPass();
    listBase.renderHandler = (box: ItemBox) => box.showGive(re.isTakeBaseReward(row.level));
    listPlus.renderHandler = (box: ItemBox) => box.showGive(re.isTakePlusReward(row.level));
    listBase.array = ItemUtils.design2itemList(row.baseReward);
    listPlus.array = ItemUtils.design2itemList(row.advancedReward);
    btnTake.visible = isAhead || hasBase || hasPlus;
    imgTake.visible = !btnTake.visible;
    btnTake.gray = isAhead;
    const sells = !isAhead && !hasBase && !re.isBuyPass();
    btnTake.skin = `ui/kit/small${sells ? 'Coral' : 'Gold'}.png`;
    btnTake.label = sells ? Language.p347 : Language.p343;
    btnTake.clickHandler = () => {
      if (isAhead) gameHooks.showTips(Language.p348);
      else if (sells && re.isOver) gameHooks.showTips(Language.p510);
      else if (sells) pushView(btnTake, 'EasyPassBuyPassView', 'EasyPassView');
      else void submit(btnTake, () => re.sendDynamicEasyPassTakeLevelReward(row.level));
    };
  }
}
