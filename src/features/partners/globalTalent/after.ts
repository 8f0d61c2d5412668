import { ItemUtils } from '#data/item/ItemUtils';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import type { CmdItemVO } from '#protocol/net';
import { GlobalTalentProxy } from './GlobalTalentProxy';

const showRewards = (reward: readonly CmdItemVO[]): void =>
  UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward));

/** Shows how much intimacy the player has gained with a friend by the last gift. */
function showGain(talent: number): void {
  const name = TalentRefMgr.it.getTalentRefById(talent)?.name ?? '';
  gameHooks.showTips(StringUtil.format(Language.y118, name, GlobalTalentProxy.re.gains.get(talent) ?? 0));
}

/** Handlers that show the results of gifts and the content of claimed reward boxes. */
export const giftResultHandlers: EventHandlers = {
  [CmdCode.GlobalTalentGift]({ refId: given, reward }) {
    // Gifts to all followed friends can raise several friendships: queue a dialog for each.
    for (const talent of GlobalTalentProxy.re.raised) {
      DialogViewManager.ins().push('GlobalTalentIntimacyUpgradeDialog', [talent]);
    }
    const [only, ...others] = given;
    if (only !== undefined && others.length === 0) {
      // After a gift to a single friend, show the rewards only when the thank-you dialog closes.
      const thanked = (): void => {
        showRewards(reward);
        showGain(only);
      };
      ViewMgr.it.push('GlobalTalentGiveDialog', [only, thanked]);
    } else {
      for (const talent of given) showGain(talent);
      showRewards(reward);
    }
  },
  [CmdCode.GlobalTalentLevelReward]: ({ reward }) => showRewards(reward),
};
