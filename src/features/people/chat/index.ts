import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { eCHAT_TAB, eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { ChatCtrl } from './badges';
import { ChatPrivateProxy } from './ChatPrivateProxy';
import { ChatProxy } from './ChatProxy';
import { chatLinkHandlers } from './links';

const AT_LOGIN = [ChatChannel.World, ChatChannel.Guild, ChatChannel.System, ChatChannel.kuaFu];

/** Chat with the server, the guild, other servers and single players, including pranks on other players. */
export const chatFeature: Feature = {
  proxies: [ChatProxy, ChatPrivateProxy],
  ways: {
    [eOpenRefId.chat]: 'ChatDialogView',
    [eOpenRefId.privateChat]: () => ViewMgr.it.push('ChatDialogView', [eCHAT_TAB.PRIVATE]),
    [eOpenRefId.kfChat]: () => ViewMgr.it.push('ChatDialogView', [eCHAT_TAB.KF]),
  },
  badges: [ChatCtrl],
  login: {
    [CmdCode.GetChat]: { send: () => Promise.all(AT_LOGIN.map((channel) => ChatProxy.re.sendGetChat(channel))) },
    [CmdCode.GetPrivateChatTab]: { send: () => ChatProxy.re.sendGetPrivateChatTab() },
  },
  after: {
    [CmdCode.PrankOther](answer) {
      if (answer.reward.length > 0) showAnswerReward(answer);
    },
  },
  plug() {
    const { clothingShare, dressShare, suitPreview } = eGameServerMsgRefId;
    chatLinkHandlers
      .set(clothingShare, ({ bg, clothingRefIds }) => ViewMgr.it.push('DressShareDialog', [bg, clothingRefIds]))
      .set(dressShare, ({ bg, clothingRefIds }, sender) =>
        ViewMgr.it.push('DressSuitPreView', [sender, null, clothingRefIds, bg]),
      )
      .set(suitPreview, ({ suitRefId }, sender) => {
        const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
        if (suit) ViewMgr.it.push('DressSuitPreView', [sender, suit]);
        else gameHooks.showTips(Language.m203);
      });
  },
};
