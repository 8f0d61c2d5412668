import { GlobalData } from '#data/player/GlobalData';
import { ChatUtils } from '#features/people/chat/ChatUtils';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { PosedFigure } from '#features/wardrobe/dress/PosedFigure';
import { AppFacade } from '#framework/facade/AppFacade';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, type CmdChatVO, type CmdGuildNoctivagantInfo } from '#protocol/net';
import { GuildNoctivagantPlayerItemUI } from '#ui/guildNoctivagant/item/GuildNoctivagantPlayerItem';
import { patrolScoreOf } from '../../GuildNoctivagantProxy';
import { scoreSealPath } from '../../grades';

const CROWN = 'ui/guildNoctivagant/commerce_wg.png';
const [OWN, OTHERS] = ['#e86678', '#7291d2'];
/** Top and height of the text area in the chat bubble, in pixels. */
const [CHAT_TOP, CHAT_HEIGHT] = [36, 60];
const SHADOW = { color: 0x2e1828, alpha: 0.35 };

/** Guild member in the patrol's street, with chat bubble, rank by score, and grade of the outfit. */
export class GuildNoctivagantPlayerItem extends GuildNoctivagantPlayerItemUI {
  playerId = 0;
  private clothes: readonly number[] = [];
  private readonly figure = new PosedFigure(this.boxModel);

  constructor() {
    super();
    const { boxModel } = this;
    boxModel.draw.ellipse(boxModel.width / 2, boxModel.height - 4, 56, 11).fill(SHADOW);
    this.on('click', this, () => FriendUtil.showPlayerDetailView(this.playerId));
    AppFacade.it.listen(this, { [CmdCode.ChatBc]: (message) => message?.chat && this.say(message.chat) });
  }

  setData(member: CmdGuildNoctivagantInfo): void {
    const { rank, playerId, playerName } = member;
    this.playerId = playerId;
    this.clothes = member.clothingRefId;
    this.imgCrown.skin = rank === 1 ? CROWN : '';
    this.imgCrown.visible = rank === 1;
    this.lblRank.text = StringUtil.format(Language.p508, rank);
    this.img.skin = scoreSealPath(patrolScoreOf(member));
    this.lblName.text = playerName;
    this.lblName.strokeColor = playerId === GlobalData.player.playerId ? OWN : OTHERS;
  }

  get isAlive(): boolean {
    return this.figure.isAlive;
  }

  pose(isAlive: boolean): Promise<void> {
    return this.figure.pose(this.clothes, isAlive);
  }

  /** Shows a guild chat message of this member. The bubble stays until the next message replaces its text. */
  private say(chat: CmdChatVO): void {
    const { boxChat, txtChat } = this;
    if (chat.channel !== ChatChannel.Guild || chat.sender?.playerId !== this.playerId) return;
    txtChat.html = ChatUtils.parseMsg(chat);
    txtChat.y = CHAT_TOP + (CHAT_HEIGHT - txtChat.contentHeight) / 2;
    boxChat.visible = true;
  }
}
