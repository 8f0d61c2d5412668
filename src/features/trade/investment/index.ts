import { GlobalData } from '#data/player/GlobalData';
import { chatHooks } from '#features/people/chat/hooks';
import { chatLinkHandlers } from '#features/people/chat/links';
import { parseMessageData } from '#features/people/chat/records';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { showAnswerRewardTips } from '#kit/UIHelper';
import { viewCloserUnless } from '#kit/view/viewCloserUnless';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { fetchInvestmentOffers, investmentRPCtr } from './badges';
import { InvestmentWorldInfoVO } from './InvestmentInfoVO';
import { InvestmentProxy } from './InvestmentProxy';
import { buyInvestmentAttempts } from './means';
import { enterInvestment } from './ways';

/** Investment projects: the player pays in steps, then lists the project on the market for rewards. */
export const investmentFeature: Feature = {
  proxies: [InvestmentProxy],
  ways: {
    [eOpenRefId.investor]: enterInvestment,
    [eOpenRefId.autoInvestor]: eOpenRefId.investor,
    [eOpenRefId.quickInvestor]: eOpenRefId.investor,
  },
  badges: [investmentRPCtr],
  login: {
    [CmdCode.InvestmentList]: { fnId: eOpenRefId.investor, send: () => InvestmentProxy.re.sendInvestmentList() },
    [CmdCode.InvestmentHistory]: { fnId: eOpenRefId.investor, send: () => InvestmentProxy.re.sendInvestmentHistory() },
  },
  after: {
    [CmdCode.InvestmentBegin]: enterInvestment,
    [CmdCode.InvestmentEnd]: enterInvestment,
    [CmdCode.InvestmentInjection]: showAnswerRewardTips,
    [CmdCode.InvestmentQuickInjection]: showAnswerRewardTips,
    // Show no reward tips for joint market listings: the dialog's list of results contains their rewards.
    [CmdCode.InvestmentQuickStart]: ({ results }) =>
      results.filter(({ targetBaseInfo }) => !targetBaseInfo).forEach(showAnswerRewardTips),
    [CmdCode.InvestmentListingTogether](answer) {
      if (answer.myInvestment) ViewMgr.it.push('SuccessDialog', answer);
    },
    [CmdCode.InvestmentReward](answer) {
      investmentRPCtr.setFalseReward(longToNumber(answer.myInvestment?.uniqueId));
      ViewMgr.it.push('SuccessDialog', answer);
    },
    [NotifyName.FUC_OPEN_NEW]: (opened) => void (opened.includes(eOpenRefId.investor) && fetchInvestmentOffers()),
    // The chat hides messages about projects that aren't offered. If a new message is about an unknown project, reload
    // the offers. If they contain the project, repeat the chat event, so that the chat shows the message.
    async [CmdCode.ChatBc](said) {
      const { type, uniqueId } = (said?.chat && parseMessageData(said.chat)) ?? {};
      if (type !== eGameServerMsgRefId.jianBao || !uniqueId || InvestmentProxy.re.isOffered(uniqueId)) return;
      if (!OpenMgr.checkOpenId(eOpenRefId.investor)) return;
      await InvestmentProxy.re.sendInvestmentInWorld();
      if (InvestmentProxy.re.isOffered(uniqueId)) AppFacade.it.tell(CmdCode.ChatBc, said);
    },
    [CmdCode.InvestmentTogether]({ info }) {
      if (info) ViewMgr.it.push('SelectCombineDialog', new InvestmentWorldInfoVO(info));
      else gameHooks.showTips(Language.w73);
    },
  },
  refused: {
    // If a joint market listing is refused, reload the offers: another player may have chosen the project first.
    [CmdCode.InvestmentListingTogether]: () => InvestmentProxy.re.sendInvestmentInWorld(),
    // Only friends can be invited, so close the dialog if the friendship has ended.
    [CmdCode.InvestmentSendInvitation]: viewCloserUnless(
      'InviteDialog',
      ({ friendId }) => !friendId || FriendProxy.re.getFriendInfo(friendId) !== undefined,
    ),
  },
  plug() {
    chatLinkHandlers.set(eGameServerMsgRefId.jianBao, ({ uniqueId }, { playerId }) => {
      if (!OpenMgr.checkTipsOpen(eOpenRefId.investor)) return;
      if (playerId === GlobalData.player.playerId) gameHooks.showTips(Language.p289);
      else if (!uniqueId) gameHooks.showTips(Language.p290);
      else void InvestmentProxy.re.sendInvestmentTogether(playerId, Number(uniqueId));
    });
    kitHooks.counterTaps.set(eCURRENCY_INITIAL_TYPE.INJECTION_NUM, buyInvestmentAttempts);
    chatHooks.knowsInvestment = (id) => InvestmentProxy.re.isOffered(id);
  },
};
