import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { ERPIconType, type RPIcon } from '#data/redpoint/RPIcon';
import { type BadgeOptions, RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { DesignationRefMgr, identityName } from '#data/ref/tables/PlayerRefs';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { CHARM_POINTS } from '#features/people/friend/FlowerRules';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { CGuideUid } from '#framework/enums/guide';
import { RPPath } from '#framework/enums/RPPath';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { IdentityInfoUI } from '#ui/identity/IdentityInfo';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Ids of the clothes that the player is wearing. */
    [NotifyName.DRESS_CLOTHES_CHANGED]: readonly number[];
  }
}

/** Name of the player's guild. Empty without a guild, or while its data hasn't loaded. */
const guildName = (): string => (GuildProxy.re.isMember && GuildProxy.re.guildInfoData?.baseInfo?.name) || '';

/** Moves the avatar's badge inwards, so that it doesn't cover the player's name. */
function moveBadgeInwards(icon: RPIcon): void {
  icon.right = -12;
}

/** The player's own profile card. */
export class IdentityInfoView extends view(IdentityInfoUI, EFnId.player) {
  static override readonly NAME: string = 'IdentityInfoView';

  protected override listens(): EventHandlers {
    const { PlayerBc, PlayerRename, PlayerModifyDeclaration, ChangePlayerPersonality, DesignationOverBc } = CmdCode;
    return {
      ...onAny([CmdCode.GuildInfo, CmdCode.GuildChangeBaseInfo, CmdCode.GuildExit], this.updateUI),
      ...onAny([PlayerBc, PlayerRename, PlayerModifyDeclaration], this.updateUI),
      ...onAny([ChangePlayerPersonality, DesignationOverBc], this.updateUI),
      // Refresh renown and charm, which can change in views opened from this card.
      [CmdCode.ItemBc]: this.updateUI,
      [CmdCode.PlayerMansionInfo]: ({ clothingInfo }) => {
        this.dress(clothingInfo?.look?.clothingRefId ?? []);
        this.isGuideReady = true;
      },
      [NotifyName.DRESS_CLOTHES_CHANGED]: this.dress,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.viewDiamond.dataSource = eCURRENCY_INITIAL_TYPE.DIAMONDS;
    this.bindNavigation();
    this.bindBadges();
    void PlayerProxy.re.requestPlayerMansionInfo();
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid86, this.ui.btnIdentityUp);
  }

  private bindNavigation(): void {
    const { ui } = this;
    const doors = [
      [ui.btnLvDesc, 'IdentitySeeDialog'],
      [ui.viewHead, 'PlayerPersonalityView'],
      [ui.btnChangeTitle, 'PlayerTitleListView'],
      [ui.boxRename, 'ChangeNameView'],
      [ui.boxPersonality, 'IdentityDeclarationDialog'],
      [ui.btnInteract, 'IdentityInteractInfoDialog'],
      [ui.boxSetup, 'SetUpView'],
    ] as const;
    for (const [control, view] of doors) control.on('click', this, () => pushView(control, view));
    ui.btnIdentityUp.on('click', this, () => {
      if (OpenMgr.checkTipsOpen(EFnId.industryLevel)) pushView(ui.btnIdentityUp, 'IdentityPreView');
    });
    ui.btnAddExp.on('click', this, () => ItemUtils.showItemGetWay(eCURRENCY_INITIAL_TYPE.RENOWN));
    ui.btnDress.on('click', this, (tap: PointerEvent) =>
      GetWayMgr.it.pushMediatorOfId(EFnId.LEAF_CLOTHES, undefined, tap),
    );
    ui.imgCharming.on('click', this, () => ViewMgr.it.push('FriendFlowerView'));
    for (const label of [ui.labName, ui.labPlayerId]) {
      label.on('click', this, () => GameMgr.it.copyText2Clipboard(label.text));
    }
    ui.labGuild.on('click', this, () => GameMgr.it.copyText2Clipboard(guildName()));
  }

  private bindBadges(): void {
    const { btnIdentityUp, viewHead, btnChangeTitle } = this.ui;
    const path = RPPathMgr.prePath(EFnId.player);
    const places: readonly (readonly [Node, string, ERPIconType?, BadgeOptions?])[] = [
      [btnIdentityUp, RPPath.Change_Identity],
      [viewHead, RPPath.Change_Personality, ERPIconType.NewIcon, { callback: moveBadgeInwards }],
      [btnChangeTitle, RPPath.Change_Title],
    ];
    for (const [control, part, kind, ext] of places) {
      RPMgr.removeNode(RPPathMgr.p2(path, part), true, control);
      RPMgr.setNode(control, RPPathMgr.p2(path, part), kind, ext);
    }
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { player } = GlobalData;
    const renown = ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.RENOWN);
    const target = player.playerLevelRef?.targetRenown || 1;
    const title = DesignationRefMgr.it.getDesignationRefById(player.titleId);
    ui.labName.text = player.nickname;
    ui.labPlayerId.text = player.playerId;
    ui.labGuild.text = guildName() || Language.p422;
    ui.labGuild.underline = ui.labGuild.mouseEnabled = guildName() !== '';
    ui.labAutograph.text = player.autograph;
    ui.lbIdentity.text = identityName(player.identityRefId);
    ui.lbLv.text = `Lv.${player.level}`;
    ui.lvProgress.value = player.isOnLastLevel ? 1 : renown / target;
    ui.lbProgress.text = player.isOnLastLevel
      ? Language.topLevel
      : `${MathUtil.brief(renown)}/${MathUtil.brief(target)}`;
    ui.btnAddExp.visible = !player.isOnLastLevel;
    ui.viewHead.setData(player.personality);
    ui.imgTitle.visible = title !== null;
    ui.imgTitle.skin = title ? PathUtil.getTitleUrl(title.designationRefId) : '';
    ui.lbTitleName.text = title?.name ?? '';
    ui.imgNoTitle.visible = title === null;
    ui.lbCharm1.text = MathUtil.brief(ItemUtils.getResItemNum(CHARM_POINTS));
  }

  private dress(clothes: readonly number[]): void {
    void this.ui.boxFemale.wear(clothes);
    this.setFemaleBg(clothes);
  }
}
