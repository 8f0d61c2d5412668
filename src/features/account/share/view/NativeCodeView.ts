import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber, getConstantRefValue } from '#data/ref/constants';
import { identityName } from '#data/ref/tables/PlayerRefs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { kitHooks } from '#kit/hooks';
import { showCentred } from '#kit/list/fitList';
import { submit } from '#kit/view/tap';
import { CmdPlayerPersonalityType, type CmdSharePlayerVO } from '#protocol/net';
import { NativeCodeViewUI } from '#ui/share/NativeCodeView';
import { WxShareMgr } from '../WxShareMgr';
import { WxShareProxy } from '../WxShareProxy';
import { nameWithServer } from './item/WxFriendInviteeItem';

const PER_ROW = 4;

/** Page where new players enter a friend's invitation code. Afterwards, the page shows that friend. */
export class NativeCodeView extends NativeCodeViewUI {
  constructor() {
    super();
    this.btnBind.clickHandler = () => this.bind();
    this.btnChat.clickHandler = () => this.chat();
    this.viewHead.viewHead.on('click', this, () => {
      const { inviter } = WxShareMgr.it;
      if (inviter) kitHooks.showPlayer(inviter.playerId, inviter.serverId);
    });
  }

  onUpdateUI(): void {
    const { inviter } = WxShareMgr.it;
    showCentred(this.listReward, ItemUtils.design2itemList(getConstantRefValue('nativeInviteReward')), PER_ROW);
    this.noBinding.visible = this.boxBind.visible = !inviter;
    this.hasBinding.visible = !!inviter;
    this.lbHasCode.text = inviter ? Language.zz2 : Language.zz1;
    this.lbMaxLv.text = StringUtil.format(Language.p37, this.maxLevel);
    if (inviter) this.showInviter(inviter);
  }

  private get maxLevel(): number {
    return getConstantRefNumber('nativeInviteLv');
  }

  private showInviter(inviter: CmdSharePlayerVO): void {
    const { avatar, avatarFrame } = CmdPlayerPersonalityType;
    const looks = [
      { type: avatar, refId: inviter.avatar },
      { type: avatarFrame, refId: inviter.avatarFrame },
    ];
    this.viewHead.setData(looks, inviter.vipLevel);
    this.btnChat.visible = inviter.selfServer;
    this.lbName.text = nameWithServer(inviter);
    this.lbLv.text = `Lv.${inviter.level}`;
    this.lbIdentity.text = `${Language.p397}: ${identityName(inviter.identityRefId)}`;
    this.lbPower.text = `${Language.p541}: ${MathUtil.brief(inviter.makeMoneySpeed)}`;
  }

  private bind(): void {
    const code = this.lbCode.text.trim();
    if (GlobalData.player.level >= this.maxLevel) {
      gameHooks.showTips(StringUtil.format(Language.zz4, this.maxLevel));
    } else if (!code) gameHooks.showTips(Language.zz3);
    else void submit(this.btnBind, () => WxShareProxy.re.sendCode(code));
  }

  private chat(): void {
    const { inviter } = WxShareMgr.it;
    if (!inviter || !OpenMgr.checkTipsOpen(eOpenRefId.privateChat)) return;
    if (!kitHooks.chatWithFriend(inviter.playerId)) gameHooks.showTips(Language.y7);
  }
}
