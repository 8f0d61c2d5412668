import { wornPersonalityId } from '#data/player/PlayerData';
import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import { PathUtil } from '#framework/util/PathUtil';
import { pushView } from '#kit/view/tap';
import { AccountManager } from '#platform/login/AccountManager';
import { ChatChannel, type CmdChatPlayer, type CmdChatVO, CmdPlayerPersonalityType } from '#protocol/net';
import { ChatPrivateLeftUI } from '#ui/chat/ChatPrivateLeft';
import { ChatPrivateRightUI } from '#ui/chat/ChatPrivateRight';
import { bindChatLinks } from '../../links';
import { ePrank } from '../../pranks';
import { messageMarkup } from '../../words';
import {
  bubbleSize,
  bubbleTextStyle,
  chatMessageHeight,
  fraudWarningTop,
  isSuspectedFraud,
  messageTextSize,
} from '../room';
import { showPrankOnAvatar } from '../showPrankOnAvatar';

/**
 * Horizontal offsets of the text in a speech bubble, in pixels: in other players' messages, and in the player's own.
 * They make room for the bubble's tail.
 */
const [SHIFT_FROM_TAIL, SHIFT_TO_TAIL] = [6, -6];
/** Channels that several servers share. */
const CROSS_SERVER_CHANNELS: readonly ChatChannel[] = [ChatChannel.kuaFu, ChatChannel.kuaFuRankActivity];
const { chatBubble, designation } = CmdPlayerPersonalityType;

type Bubble = ChatPrivateLeftUI | ChatPrivateRightUI;

function drawBubble(ui: Bubble, chat: CmdChatVO, sender: CmdChatPlayer, toTail: number): void {
  const { html, imgBubble, labName, playerHead, viewTitle, imgTitle, labTitle } = ui;
  const words = messageTextSize(chat);
  const { width, height } = bubbleSize(chat);
  ui.height = chatMessageHeight(chat);
  imgBubble.size(width, height);
  html.html = messageMarkup(chat);
  html.pos((width - words.width) / 2 + toTail, (height - words.height) / 2);
  bindChatLinks(html, chat);
  labName.text = sender.playerName;
  playerHead.setData(sender.playerPersonality);
  playerHead.setVip(sender.vipLevel);
  if (chat.channel === ChatChannel.Guild) viewTitle.setJob(sender.type);
  else viewTitle.setData(sender.identityRefId);
  const title = wornPersonalityId(sender.playerPersonality, designation);
  imgTitle.visible = title > 0;
  imgTitle.skin = title > 0 ? PathUtil.getTitleUrl(title) : '';
  labTitle.text = DesignationRefMgr.it.getDesignationRefById(title)?.name ?? '';
  ui.imgLabBg.skin = PathUtil.getChatBubbleUrl(wornPersonalityId(sender.playerPersonality, chatBubble));
  drawPrank(ui, sender.playerId);
}

function drawPrank({ playerHead, imgTitle, labTitle, imgLabBg }: Bubble, playerId: number): void {
  const option = showPrankOnAvatar(playerHead, playerId);
  if (option?.operateRefId === ePrank.title) {
    imgTitle.visible = true;
    imgTitle.skin = PathUtil.getInteractionIcon(option.icon);
    // Hide the label of the player's title: the picture of the prank already contains a text.
    labTitle.text = '';
  } else if (option && option.operateRefId !== ePrank.head) {
    imgLabBg.skin = PathUtil.getInteractionIcon(option.icon2);
  }
}

/** The player's own message, on the right. */
export class ChatItemOwn extends ChatPrivateRightUI {
  override $varName = 'ChatItemOwn';

  constructor() {
    super();
    Object.assign(this.html, bubbleTextStyle);
  }

  show(chat: CmdChatVO): void {
    drawBubble(this, chat, chat.sender!, SHIFT_TO_TAIL);
  }
}

/** Another player's message, on the left. Used in all channels, not only in private chats. */
export class ChatItemPrivate extends ChatPrivateLeftUI {
  override $varName = 'ChatItemPrivate';

  constructor() {
    super();
    Object.assign(this.html, bubbleTextStyle);
  }

  show(chat: CmdChatVO): void {
    const { playerHead, txtServer, btnOperation, imgTip } = this;
    const { playerId, playerName: name, serverId } = chat.sender!;
    const isFar = CROSS_SERVER_CHANNELS.includes(chat.channel);
    drawBubble(this, chat, chat.sender!, SHIFT_FROM_TAIL);
    playerHead.leadTo(playerId, serverId);
    txtServer.visible = isFar;
    txtServer.text = isFar ? AccountManager.it.getServerNameById(serverId, 2) : '';
    btnOperation.visible = !isFar;
    btnOperation.clickHandler = () => pushView(btnOperation, 'ChatInteractDialog', { playerId, name, serverId });
    imgTip.visible = isSuspectedFraud(chat);
    imgTip.y = fraudWarningTop(chat);
  }

  /** Enables or disables taps on the avatar, which open the player's profile. */
  setCanClick(on: boolean): void {
    this.playerHead.mouseEnabled = on;
  }

  /** Shows or hides the button for pranks and gifts. */
  showBtnOperation(on: boolean): void {
    this.btnOperation.visible = on;
  }
}
