import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { kitHooks } from '#kit/hooks';
import { showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CdkProxy } from './CdkProxy';

/**
 * Shows a gift that contains a gift code. Called when the player taps the gift in the bag, and when the player receives
 * a new one.
 */
function openCdkView(gift: ItemVO): void {
  if (gift.cdkInfo && gift.isValidity()) DialogViewManager.ins().push('CdkDialog', gift);
  else gameHooks.showTips(Language.x141);
}

/** Id of the navigation target that opens the input for gift codes. */
const CODE_INPUT_TARGET = 11601;

/** Gift codes, which players enter for rewards, and gifts in the bag that contain such a code. */
export const cdkFeature: Feature = {
  proxies: [CdkProxy],
  ways: { [CODE_INPUT_TARGET]: 'UserCDKeyDialog' },
  login: { [CmdCode.CdKeyGiftInfo]: { send: () => CdkProxy.re.requestCDKeyGiftInfo() } },
  after: {
    [CmdCode.CdKeyGiftOpen]({ info, rewards }) {
      if (!info && rewards.length > 0) showReward(ItemUtils.server2itemList(rewards));
    },
  },
  plug() {
    kitHooks.queueGiftCode = openCdkView;
  },
};
