import { ItemUtils } from '#data/item/ItemUtils';
import { purchaseChecks } from '#features/goods/shop/ShopProxy';
import { type ChatLinkHandler, chatLinkHandlers, guildMembersOnly } from '#features/people/chat/links';
import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import { resultViews } from '#features/story/battle/results';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PurchaseAuthority } from '#framework/enums/shops';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { showAnswerRewardTips, UIHelper } from '#kit/UIHelper';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdKfRankType } from '#protocol/net';
import { RPStallCtrl } from './badges';
import { goToStall } from './doors';
import { getSlap } from './greetings';
import { KFStallProxy } from './KFStallProxy';
import { StallProxy } from './StallProxy';
import { StallAreaRefMgr } from './StallRefs';
import { stallName } from './view/signs';

/**
 * Opens the stall that a message in the guild chat links to. Only shows a hint if the player hasn't unlocked the
 * stalls.
 */
const followStallLink: ChatLinkHandler = ({ stallRefId }) => {
  const stall = Number(stallRefId);
  if (!OpenMgr.checkTipsOpen(eOpenRefId.stall)) return;
  if (stallName(stall)) void goToStall(stall, ['StallArenaView']);
  else UIHelper.showTips(Language.p515);
};

/** Stalls on streets and on the night market. Teams of partners hold them for income, and fight for them. */
export const stallFeature: Feature = {
  proxies: [StallProxy, KFStallProxy],
  ways: { [eOpenRefId.stall]: 'StallArenaView', [eOpenRefId.kfStall]: 'KFStallStreetView' },
  badges: [RPStallCtrl],
  popups: { kfStall: getSlap },
  login: {
    [CmdCode.KfStallRankInfo]: { send: () => KFStallProxy.re.sendKFStallRankInfo(CmdKfRankType.kfStallLastRank) },
  },
  after: {
    async [CmdCode.StallBattle](answer) {
      const { result: report, reward, info } = answer;
      const custom = [info ? StallProxy.re.getARPM(info) : 0];
      const fight = { type: FightType.stall, report, answer, reward: reward && [reward], custom };
      const isWon = await FightProxy.re.playReport(fight);
      // If another player took the newly won stall during the fight animation, show a report about it.
      if (isWon && info && !StallProxy.re.teamOn(info.stallRefId)) void KFStallProxy.re.sendKFStallTips();
    },
    [CmdCode.KfStallBattle]: () => void KFStallProxy.re.playBattleResult(),
    [CmdCode.StallReward]({ reward }) {
      const won = ItemUtils.server2itemList(reward && [reward]).filter(({ count }) => count > 0);
      if (won.length > 0) UIHelper.showRewardView(won);
    },
    [CmdCode.KfStallReward]: showAnswerRewardTips,
    [CmdCode.KfStallSearch]({ kfInfo, info }) {
      const found = kfInfo?.refId || info?.stallRefId;
      if (found) void goToStall(found);
      else UIHelper.showTips(Language.p726);
    },
    [CmdCode.KfStallTips]({ tips }) {
      const news = tips.filter(({ count }) => Number(count) !== 0);
      if (news.length > 0) ViewMgr.it.push('StallTipsView', news);
    },
    [CmdCode.GuildExit]: viewCloser('KFStallGuildInfoView'),
  },
  plug() {
    const { STALL_STRENGTH } = eCURRENCY_INITIAL_TYPE;
    kitHooks.counterTaps.set(STALL_STRENGTH, (_, tap) => StallProxy.re.buyStallStrength(tap));
    resultViews.set(FightType.kfStall, (_, isWon) => (isWon ? 'KFStallWinView' : 'KFStallLoseView'));
    purchaseChecks[PurchaseAuthority.stallArea] = (area) =>
      StallProxy.re.canUnlock(StallAreaRefMgr.it.getStallAreaRefById(Number(area)));
    chatLinkHandlers.set(eGameServerMsgRefId.stallGuild, guildMembersOnly(followStallLink));
  },
};
