import { InvestmentBaseInfoVO } from '#features/trade/investment/InvestmentInfoVO';
import { showFace } from '#features/trade/investment/view/face';
import { ITEM_QUALITY } from '#framework/enums/items';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import type { CmdChatVO } from '#protocol/net';
import { ChatItemInvestmentUI } from '#ui/chat/item/ChatItemInvestment';
import { chatHooks } from '../../hooks';
import { isSelf, timeOf, typedData } from '../../records';
import { prankOn } from '../prankOn';

/** Quality of a project. Servers send it as a number or as a name. */
const orderOf = (order: number | keyof typeof ITEM_QUALITY): number =>
  typeof order === 'string' ? ITEM_QUALITY[order] : order;

/** Card with another player's invitation to invest in a project together. */
export class ChatItemInvestment extends ChatItemInvestmentUI {
  show(chat: CmdChatVO): void {
    const { playerHead, labName, viewTitle, labTime, btn } = this;
    const { uniqueId = '', investmentRefId, order, level } = typedData(chat)!;
    const { playerId, playerName, playerPersonality, vipLevel, identityRefId, serverId } = chat.sender!;
    playerHead.setData(playerPersonality);
    playerHead.setVip(vipLevel);
    playerHead.leadTo(playerId, serverId);
    prankOn(playerHead, playerId);
    labName.text = playerName;
    viewTitle.setData(identityRefId);
    labTime.text = TimerUtils.timeFormat(timeOf(chat), 'yyyy-MM-dd hh:mm:ss');
    const project = { investmentRefId, investmentOrder: orderOf(order), identityRefId: level };
    showFace(this, new InvestmentBaseInfoVO(project));
    btn.visible = !isSelf(chat);
    btn.clickHandler = () => {
      if (chatHooks.knowsInvestment(uniqueId)) pushView(btn, 'SelectCombineDialog', Number(uniqueId));
      else gameHooks.showTips(Language.w73);
    };
  }
}
