import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { PlayerPersonalityViewUI } from '#ui/player/PlayerPersonalityView';
import {
  isPersonalityOwned,
  isPersonalityWorn,
  type Personality,
  personalityKinds,
  sortPersonalities,
} from '../personalities';

/** Selects the avatar, avatar frame and chat bubble that other players see. */
export class PlayerPersonalityView extends view(PlayerPersonalityViewUI)<
  readonly [tab?: number, id?: number] | undefined
> {
  /** Id of the avatar, frame or bubble to select when the view opens. 0 selects the current one. */
  private initialId = 0;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.ChangePlayerPersonality]: this.showAll,
      [CmdCode.ItemBc]: () => {
        this.ui.list.refresh();
        this.showDetail();
      },
      [CmdCode.ClickNewPlayerPersonality]: () => {
        this.showNewBadges();
        this.ui.list.refresh();
      },
    };
  }

  protected override onInitUI(): void {
    const { tab, list, btnAction } = this.ui;
    list.selectHandler = () => this.showDetail();
    btnAction.clickHandler = () => this.use(list.selectedItem);
    tab.selectHandler = () => this.onTab();
  }

  protected override updateUI(): void {
    const { tab } = this.ui;
    const [index = 0, id = 0] = this.args ?? [];
    this.initialId = id;
    if (tab.selectedIndex === index) this.onTab();
    else tab.selectedIndex = index;
  }

  private onTab(): void {
    this.showNewBadges();
    this.showAll();
    void PlayerProxy.re.requestClickNewPlayerPersonality(this.ui.tab.selectedIndex + 1);
  }

  private showNewBadges(): void {
    for (const [index, item] of this.ui.tab.items.entries()) {
      RPMgr.setIcon(PlayerProxy.re.isNewPersonalityByType(index + 1), item);
    }
  }

  private showAll(): void {
    const { tab, list } = this.ui;
    const all = sortPersonalities(personalityKinds[tab.selectedIndex]!.all());
    const wanted = all.findIndex((one) => (this.initialId ? one.id === this.initialId : isPersonalityWorn(one)));
    this.initialId = 0;
    list.array = all;
    list.selectedIndex = wanted;
    this.showDetail();
  }

  /** Shows the details of the selected avatar, frame or bubble, with a preview in a chat message. */
  private showDetail(): void {
    const { tab, list, viewHead, lbNickname, imgBubble, lbWords, txtName, txtTime, txtDesc, btnAction } = this.ui;
    const one: Personality | null = list.selectedItem;
    const { player } = GlobalData;
    const shown = (type: CmdPlayerPersonalityType, worn: number): number => (one?.type === type ? one.id : worn);
    const { avatar, avatarFrame, chatBubble } = CmdPlayerPersonalityType;
    const isLocked = !!one && !isPersonalityOwned(one);
    viewHead.setDataById(shown(avatar, player.avatarId), shown(avatarFrame, player.avatarFrameId));
    imgBubble.skin = PathUtil.getChatBubbleUrl(shown(chatBubble, player.chatBubbleId));
    lbNickname.text = player.nickname;
    lbWords.text = player.autograph;
    txtName.text = one?.name ?? (tab.selectedIndex + 1 === chatBubble ? Language.p623 : '');
    txtTime.text = [one?.time, one && isPersonalityWorn(one) && Language.worn].filter(Boolean).join(' · ');
    txtDesc.text = isLocked && one.desc ? `${Language.p670}：${one.desc}` : (one?.desc ?? '');
    btnAction.skin = `ui/kit/${one && !isLocked ? 'buttonGold' : 'buttonPlain'}.png`;
  }

  private use(one: Personality | null): void {
    if (!one || !isPersonalityOwned(one)) {
      gameHooks.showTips(Language.p624);
      return;
    }
    void submit(this.ui.btnAction, () => PlayerProxy.re.requestChangePlayerPersonality(one.type, one.id));
  }
}
