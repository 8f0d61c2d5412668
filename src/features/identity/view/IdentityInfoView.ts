import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { DesignationRefMgr, PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import type { Node } from '#engine/Node';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { RPPath } from '#framework/enums/RPPath';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseMediator, type Listens, type ViewClass } from '#framework/view/BaseMediator';
import { SpineSkeletonEx } from '#kit/figure/SpineSkeletonEx';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdPlayerMansionInfoRspMsg } from '#protocol/net';
import { IdentityInfoUI } from '#ui/identity/IdentityInfo';
import { OpenMgr } from '../../funcOpen/OpenMgr';
import { openFrom } from '../../item/view/tap';
import { ChangeNameView } from '../../player/view/ChangeNameView';
import { PlayerPersonalityView } from '../../player/view/PlayerPersonalityView';
import { PlayerTitleListView } from '../../player/view/PlayerTitleListView';
import { IdentityDeclarationDialog } from './IdentityDeclarationDialog';
import { IdentityInteractInfoDialog } from './IdentityInteractInfoDialog';
import { IdentityPreView } from './IdentityPreView';
import { IdentitySeeDialog } from './IdentitySeeDialog';

const CHARM = 100070;
/** What she wears before she owns anything. */
const FIRST_CLOTHES = ['hair', 'dress', 'shoes'];

/** The player's own card. */
export class IdentityInfoView extends BaseMediator<IdentityInfoUI> {
  static override readonly NAME: string = 'IdentityInfoView';
  static override readonly fnId: number = EFnId.player;
  private readonly model = new SpineSkeletonEx();

  override init(): void {
    this.setViewComponent(new IdentityInfoUI());
  }

  protected override listens(): Listens {
    return {
      [CmdCode.PlayerBc]: this.updateUI,
      [CmdCode.PlayerRename]: this.updateUI,
      [CmdCode.PlayerModifyDeclaration]: this.updateUI,
      [CmdCode.ChangePlayerPersonality]: this.updateUI,
      [CmdCode.PlayerMansionInfo]: ({ clothingInfo }: CmdPlayerMansionInfoRspMsg) => {
        this.dress(clothingInfo?.look?.clothingRefId ?? []);
        this.isGuideReady = true;
      },
      [NotifyName.DRESS_CLOTHES_CHANGED]: this.dress,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.fitItemsTopHeight.push(ui.boxTop);
    ui.viewDiamond.dataSource = eCURRENCY_INITIAL_TYPE.DIAMONDS;
    ui.boxFemale.addChild(this.model).loadAni('dress/newModelFemale/sk.txt');
    this.bindDoors();
    this.bindBadges();
    this.updateUI();
    void PlayerProxy.re.requestPlayerMansionInfo();
  }

  private bindDoors(): void {
    const { ui } = this;
    const doors: readonly (readonly [Node, ViewClass])[] = [
      [ui.btnLvDesc, IdentitySeeDialog],
      [ui.viewHead, PlayerPersonalityView],
      [ui.btnChangeTitle, PlayerTitleListView],
      [ui.boxRename, ChangeNameView],
      [ui.boxPersonality, IdentityDeclarationDialog],
      [ui.btnInteract, IdentityInteractInfoDialog],
    ];
    for (const [control, view] of doors) control.on('click', this, () => openFrom(control, view));
    ui.btnIdentityUp.on('click', this, () => {
      if (OpenMgr.checkTipsOpen(EFnId.industryLevel)) openFrom(ui.btnIdentityUp, IdentityPreView);
    });
    ui.btnAddExp.on('click', this, () => ItemUtils.showItemGetWay(eCURRENCY_INITIAL_TYPE.RENOWN));
    for (const control of [ui.boxSetup, ui.btnDress, ui.imgCharming]) {
      control.on('click', this, () => gameHooks.showTips(Language.notBuiltYet));
    }
    for (const label of [ui.labName, ui.labPlayerId]) {
      label.on('click', this, () => GameMgr.it.copyText2Clipboard(label.text));
    }
  }

  private bindBadges(): void {
    const { btnIdentityUp, viewHead, btnChangeTitle } = this.ui;
    const path = RPPathMgr.prePath(EFnId.player);
    const places: readonly (readonly [Node, string])[] = [
      [btnIdentityUp, RPPath.Change_Identity],
      [viewHead, RPPath.Change_Personality],
      [btnChangeTitle, RPPath.Change_Title],
    ];
    for (const [control, part] of places) {
      RPMgr.removeNode(RPPathMgr.p2(path, part), true, control);
      RPMgr.setNode(control, RPPathMgr.p2(path, part));
    }
  }

  private updateUI(): void {
    const { ui } = this;
    const { player } = GlobalData;
    const renown = ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.RENOWN);
    const target = player.playerLevelRef?.targetRenown || 1;
    const title = DesignationRefMgr.it.getDesignationRefById(player.titleId);
    ui.labName.text = player.nickname;
    ui.labPlayerId.text = player.playerId;
    ui.labGuild.text = Language.p422;
    ui.labAutograph.text = player.autograph;
    ui.lbIdentity.text = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(player.identityRefId)?.name ?? '';
    ui.lbLv.text = `Lv.${player.level}`;
    ui.lvProgress.value = renown / target;
    ui.lbProgress.text = `${MathUtil.brief(renown)}/${MathUtil.brief(target)}`;
    ui.viewHead.setData(player.personality);
    ui.imgTitle.visible = title !== null;
    ui.imgTitle.skin = title ? PathUtil.getTitleUrl(title.designationRefId) : '';
    ui.lbTitleName.text = title?.name ?? '';
    ui.imgNoTitle.visible = title === null;
    ui.lbCharm1.text = MathUtil.brief(ItemUtils.getResItemNum(CHARM));
  }

  private dress(clothes: readonly number[]): void {
    const pieces = clothes.length > 0 ? clothes : FIRST_CLOTHES;
    this.model.wear(pieces.map((piece) => `dress/newClothes/${piece}/sk.txt`));
  }
}
