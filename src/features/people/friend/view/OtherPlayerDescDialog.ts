/*
 * Requests a player's profile card and builds the dialog from it. The card reaches `show` through
 * the `OtherPlayerDesc` event, so a response that another view requested for the same player
 * refreshes this dialog too. `card` holds the latest one, and the click handlers take their data
 * from it. Later events redraw only the gift or friendship controls, except received flowers,
 * which cause a new request for the card.
 */
import { DesignationRefMgr, identityName } from '#data/ref/tables/PlayerRefs';
import type { Node } from '#engine/Node';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { formatIncome } from '#features/business/building/view/parts';
import { mayGiveFlowers } from '#features/contests/spokesman/mayGiveFlowers';
import { SpokesmanProxy } from '#features/contests/spokesman/SpokesmanProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { SavedOutfits } from '#kit/cell/Outfits';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdOtherPlayerDescVO } from '#protocol/net';
import { OtherPlayerDescDialogUI } from '#ui/friend/OtherPlayerDescDialog';
import { FriendProxy } from '../FriendProxy';
import { eFriendOperation } from '../FriendRules';
import { FriendUtil } from '../FriendUtil';
import { openShopForFlower } from '../openShopForFlower';
import { savedOutfitsOf } from '../savedOutfitsOf';

const icon = (name: string): string => `ui/kit/icon/${name}.png`;

/** Profile card of another player, with outfits and actions such as visiting, giving gifts and adding a friend. */
export class OtherPlayerDescDialog extends view(OtherPlayerDescDialogUI)<
  readonly [playerId: number, serverId?: number]
> {
  /**
   * Null from `updateUI` until the response arrives. The listeners change `isApply` on this very
   * object, and `showFriendship` reads it from there.
   */
  private card: CmdOtherPlayerDescVO | null = null;

  protected override listens(): EventHandlers {
    return {
      // Ignore responses about a different player: other views request profile cards, too.
      [CmdCode.OtherPlayerDesc]: ([card, isLocal]) => {
        // A response can come without a card. The comparison then fails, and the dialog stays as
        // it is.
        if (card?.playerId === this.args[0]) this.show(card, isLocal);
      },
      [CmdCode.BuildingFlowerSend]: this.showGifts,
      // Applications are sent from other views too, so only one to the displayed player counts.
      // Without a loaded card, there is nothing to mark.
      [CmdCode.FriendApply]: ({ playerId }) => {
        if (this.card?.playerId !== playerId) return;
        this.card.isApply = true;
        this.showFriendship();
      },
      // Refresh the profile card: the flowers have raised the player's charm points.
      [CmdCode.FriendReceiveFlowerBc]: ({ receiverId }) => receiverId === this.args[0] && this.askForCard(),
      [NotifyName.FRIEND_OPERATE]: () => {
        // Clear the pending application of a new friend, so that the player can apply again after the friendship.
        if (this.card && this.isFriend) this.card.isApply = false;
        this.showFriendship();
      },
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.outfits.wornBy(ui.boxFemale, ui.imgGround);
    this.bindVisits();
    this.bindActions();
    // Pairs each control with the text that a tap copies. The text is taken from the card at the
    // time of the tap, so it is current after a refresh.
    const copied: readonly (readonly [Node, (card: CmdOtherPlayerDescVO) => string])[] = [
      [ui.lbName, ({ nickname }) => nickname],
      [ui.btnCopyCode, ({ playerId }) => `${playerId}`],
      [ui.factGuild, ({ guildName }) => guildName],
    ];
    for (const [control, textOf] of copied) {
      this.bind(control, (card) => GameMgr.it.copyText2Clipboard(textOf(card)));
    }
  }

  protected override updateUI(): void {
    const { ui } = this;
    // Clearing the card first turns off the handlers made by `bind`, so a tap can't act on the
    // previous player while the new card loads.
    this.card = null;
    const parts = [ui.boxDesc, ui.boxFemale, ui.boxName, ui.boxSpokesmanPrivilege, ...this.actionButtons];
    for (const part of parts) part.visible = false;
    void ui.outfits.show(null);
    this.askForCard();
  }

  private askForCard(): void {
    // The promise is ignored because the listener for `OtherPlayerDesc` handles the response.
    void FriendProxy.re.sendOtherPlayerDesc(...this.args);
  }

  /** Action buttons. For players of another server, only the first three are visible. */
  private get actionButtons(): readonly Node[] {
    const { btnVisit, btnBuild, btnTalent, btnSave, btnGift, btnFashionShow, btnCooperate, btnBlack } = this.ui;
    return [btnVisit, btnBuild, btnTalent, btnSave, btnGift, btnFashionShow, btnCooperate, btnBlack];
  }

  private get isFriend(): boolean {
    // Depends on the arguments and the stored friends, not on the card, so it also works before
    // the card has loaded.
    return FriendProxy.re.getFriendInfo(this.args[0]) !== undefined;
  }

  /** Adds a click handler that does nothing until the profile card has loaded. */
  private bind(control: Node, tap: (card: CmdOtherPlayerDescVO) => void): void {
    // Reads `this.card` when tapped, not when bound. Handlers bound once in `onInitUI` therefore
    // serve each card that loads later.
    control.on('click', this, () => this.card && tap(this.card));
  }

  private bindVisits(): void {
    const { ui } = this;
    this.bind(ui.btnVisit, (card) => pushView(ui.btnVisit, 'OtherHomeView', card));
    // The server id comes from the card, because the one in `args` is optional.
    this.bind(ui.btnBuild, ({ playerId, serverId }) =>
      pushView(ui.btnBuild, 'FriendMakeMoneyDialog', [playerId, serverId]),
    );
    this.bind(ui.btnTalent, ({ playerId, serverId }) =>
      pushView(ui.btnTalent, 'OtherBattleTalentDialog', [playerId, serverId]),
    );
  }

  private bindActions(): void {
    const { ui } = this;
    const { friendConfirmBlack, friendConfirmDelete } = Language.languageFriend;
    const { remove, block } = eFriendOperation;
    this.bind(ui.btnAdd, ({ playerId, isApply }) => {
      // An application is already pending, so a tap gives a tip and sends no second request.
      if (isApply) gameHooks.showTips(Language.kk23);
      else void submit(ui.btnAdd, () => FriendProxy.re.requestFriendApply(playerId));
    });
    this.bind(ui.btnDel, (card) => this.confirmFriendOperation(ui.btnDel, card, friendConfirmDelete, remove));
    this.bind(ui.btnBlack, (card) => this.confirmFriendOperation(ui.btnBlack, card, friendConfirmBlack, block));
    this.bind(ui.btnChat, (card) => {
      if (!this.isFriend) gameHooks.showTips(Language.y7);
      else if (OpenMgr.checkTipsOpen(eOpenRefId.privateChat)) {
        FriendUtil.chatSomeone1(card);
        this.destroy();
      }
    });
    this.bind(ui.btnFlower, ({ playerId, nickname }) => {
      // Comes before the friendship check, so the tip about friendship appears only if flowers may
      // be given at all.
      if (!mayGiveFlowers()) return;
      if (this.isFriend) pushView(ui.btnFlower, 'ItemFlowerUseDialog', [playerId, nickname]);
      else gameHooks.showTips(Language.xf87);
    });
    // Unlike `btnFlower`, this button needs no friendship. The server id goes along to the shop.
    this.bind(ui.btnGift, ({ playerId, serverId, nickname }) =>
      openShopForFlower(ui.btnGift, playerId, serverId, nickname),
    );
    this.bind(ui.btnCooperate, (card) => {
      if (this.isFriend) pushView(ui.btnCooperate, 'InviteDialog', card);
      else gameHooks.showTips(Language.w84);
    });
    this.bind(ui.btnFashionShow, ({ playerId, nickname: name, serverId }) =>
      pushView(ui.btnFashionShow, 'ChatInteractDialog', { playerId, name, serverId }),
    );
    this.bind(ui.boxSpokesmanPrivilege, ({ playerId, nickname: name }) =>
      pushView(ui.boxSpokesmanPrivilege, 'ChatSpokesmanDialog', { playerId, name }),
    );
    this.bind(ui.btnSave, ({ playerId }) => {
      // Takes the clothes that the outfit control holds at the time of the tap. If there are none,
      // nothing is sent.
      const { clothes } = ui.outfits;
      if (clothes.length > 0)
        void submit(ui.btnSave, () => DressProxy.re.sendOtherPlayerClothingSave(playerId, clothes));
    });
  }

  private confirmFriendOperation(
    control: Node,
    card: CmdOtherPlayerDescVO,
    question: string,
    deed: eFriendOperation,
  ): void {
    // The callback uses the card from the time of the tap, so the confirmed operation concerns the
    // player named in the question even if `this.card` changes meanwhile.
    UIHelper.showConfirmView(StringUtil.format(question, card.nickname), () => {
      void submit(control, () => FriendProxy.re.requestFriendOpera(deed, [card.playerId]));
      // Closes without waiting for the response to the operation.
      this.destroy();
    });
  }

  private show(card: CmdOtherPlayerDescVO, isLocal: boolean): void {
    const { ui } = this;
    // Must come before `showFriendship`, which reads the application state from the field and not
    // from the parameter.
    this.card = card;
    for (const part of [ui.boxDesc, ui.boxFemale, ui.boxName]) part.visible = true;
    // The index refers to the order in `actionButtons`. For a player of another server, 0 to 2
    // (`btnVisit`, `btnBuild`, `btnTalent`) are visible and 3 to 7 are hidden, so a new button
    // must go in at the right place.
    for (const [i, side] of this.actionButtons.entries()) side.visible = isLocal || i < 3;
    ui.boxDeeds.visible = isLocal;
    ui.boxSpokesmanPrivilege.visible = isLocal && SpokesmanProxy.re.isSpokesman;
    ui.lbName.text = card.nickname;
    ui.lbVip.text = `VIP ${card.vipLevel}`;
    ui.lbId.text = card.playerId;
    ui.viewTitle.setOtherData(card.popularityLevel);
    ui.viewTitle.mouseEnabled = isLocal;
    this.showFacts(card);
    this.showGifts();
    this.showFriendship();
    // `wardrobe` is evaluated before `outfits.show` runs, so it still reads the position from
    // before the refresh.
    void ui.outfits.show(Promise.resolve(this.wardrobe(card)));
  }

  private showFacts(card: CmdOtherPlayerDescVO): void {
    const { ui } = this;
    const { charm, income } = Language.languageFriend;
    const brief = (value: number | bigint): string => MathUtil.brief(longToNumber(value));
    const identity = identityName(card.identityRefId);
    const title = DesignationRefMgr.it.getDesignationRefById(card.designationRefId)?.name ?? Language.p623;
    ui.factIdentity.show({ name: Language.p397, icon: icon('crown'), value: identity });
    ui.factTitle.show({ name: Language.w42, icon: icon('star'), value: title });
    ui.factPower.show({ name: Language.y50, icon: icon('power'), value: brief(card.power) });
    ui.factSpeed.show({ name: income, icon: icon('money'), value: formatIncome(longToNumber(card.makeMoneySpeed)) });
    ui.factCharm.show({ name: charm, icon: icon('charm'), value: longToNumber(card.charm) });
    // An empty guild name gives the placeholder text. The line below tests the name itself, not
    // this text.
    ui.factGuild.show({ name: Language.p48, icon: icon('guild'), value: card.guildName || Language.p422 });
    // Without a guild there is no name to copy, so the text is neither underlined nor open to
    // taps.
    ui.factGuild.lbValue.underline = ui.factGuild.mouseEnabled = card.guildName !== '';
  }

  /**
   * Outfits that the profile card shows in turn: the outfit for the guild's night patrol, if any, then the saved
   * outfits. After a refresh, the card continues with the same outfit.
   */
  private wardrobe(card: CmdOtherPlayerDescVO): SavedOutfits {
    const { outfits } = savedOutfitsOf(card);
    const clothes = card.guildNoctivagantClothingId;
    // The patrol outfit goes first and moves the saved ones back by one: with 2 saved outfits, the
    // list has 3 entries and the first saved one is at index 1.
    const all = clothes.length > 0 ? [{ name: Language.kk28, clothes }, ...outfits] : outfits;
    // A position in the combined list, taken from the control. The favourite from `savedOutfitsOf`
    // counts saved outfits only, so it isn't used here.
    return { outfits: all, favourite: this.ui.outfits.current };
  }

  private showGifts(): void {
    const { lbGiftCount, imgGiftTips } = this.ui;
    const flowers = IndustryProxy.re.getFlowerInfoVO();
    // A negative count is displayed as 0.
    lbGiftCount.text = StringUtil.format(Language.languageFriend.gifts, Math.max(0, flowers.getFreeTimer));
    imgGiftTips.visible = flowers.isAlreadyGive(this.args[0]);
  }

  private showFriendship(): void {
    const { btnDel, btnChat, btnFlower, btnAdd } = this.ui;
    // Friendship events can arrive before the card has loaded. The application then counts as not
    // sent.
    const { isApply = false } = this.card ?? {};
    // These buttons and `btnAdd` exclude each other: a friend can be removed or written to, and
    // anyone else can be added.
    for (const button of [btnDel, btnChat, btnFlower]) button.visible = this.isFriend;
    btnAdd.visible = !this.isFriend;
    btnAdd.gray = isApply;
    btnAdd.label = isApply ? Language.languageFriend.applied : Language.languageFriend.add;
  }
}
