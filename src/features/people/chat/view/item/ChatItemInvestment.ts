import { InvestmentBaseInfoVO } from '#features/trade/investment/InvestmentInfoVO';
import { showProjectInfo } from '#features/trade/investment/view/face';
import { ITEM_QUALITY } from '#framework/enums/items';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import type { CmdChatVO } from '#protocol/net';
import { ChatItemInvestmentUI } from '#ui/chat/item/ChatItemInvestment';
import { chatHooks } from '../../hooks';
import { isSelf, parseMessageData, sendTimeOf } from '../../records';
import { showPrankOnAvatar } from '../showPrankOnAvatar';

/** Converts the quality of an investment project to a number. Some servers send a name, such as "PURPLE". */
const parseQuality = (order: number | keyof typeof ITEM_QUALITY): number =>
  typeof order === 'string' ? ITEM_QUALITY[order] : order;

/** Card with another player's invitation to invest in a project together. */
export class ChatItemInvestment extends ChatItemInvestmentUI {
  show(chat: CmdChatVO): void {
    const { playerHead, labName, viewTitle, labTime, btn } = this;
    const { uniqueId = '', investmentRefId, order, level } = parseMessageData(chat)!;
    const { playerId, playerName, playerPersonality, vipLevel, identityRefId, serverId } = chat.sender!;
    playerHead.setData(playerPersonality);
    playerHead.setVip(vipLevel);
    playerHead.leadTo(playerId, serverId);
    showPrankOnAvatar(playerHead, playerId);
    labName.text = playerName;
    viewTitle.setData(identityRefId);
    labTime.text = TimerUtils.timeFormat(sendTimeOf(chat), 'yyyy-MM-dd hh:mm:ss');
    const project = { investmentRefId, investmentOrder: parseQuality(order), identityRefId: level };
    showProjectInfo(this, new InvestmentBaseInfoVO(project));
    btn.visible = !isSelf(chat);
    btn.clickHandler = () => {
      if (chatHooks.knowsInvestment(uniqueId)) pushView(btn, 'SelectCombineDialog', Number(uniqueId));
      else gameHooks.showTips(Language.w73);
    };
  }
}
