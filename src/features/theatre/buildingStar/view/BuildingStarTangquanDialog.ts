import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import {
  BuildingStarRestName,
  BuildingStarRestType,
  BuildingStarMainName as Door,
  BuildingStarTheatreMain as Place,
} from '#framework/enums/troupe';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { closeAt } from '#kit/view/closeAt';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingStarTangquanDialogUI } from '#ui/buildingStar/BuildingStarTangquanDialog';
import { SeasonState } from '../BuildingStarMainVO';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarRestTypeRefMgr, type RestOption } from '../BuildingStarRefs';
import { addPercent, friendRestBonus, JI_JI, PI_LAO, restEffectSign, XIN_QING } from '../BuildingStarRules';
import { BuildingStarUtil } from '../BuildingStarUtil';
import { buildingStarCtrl } from '../badges';
import { showRestingPlayers } from './showRestingPlayers';

/** Dialog to choose a rest break at the theatre, alone or with a friend. */
export class BuildingStarTangquanDialog extends view(BuildingStarTangquanDialogUI, eOpenRefId.BuildingStar)<
  readonly [type: BuildingStarRestType]
> {
  protected override listens(): EventHandlers {
    return {
      ...onAny(
        [CmdCode.BuildingStarRestInfo, CmdCode.BuildingStarRestInviteResultBc, CmdCode.BuildingStarRestDealWithInvite],
        this.showAll,
      ),
      [CmdCode.ItemBc]: () => this.showRest(),
      // Reload today's companion: the friendship may have ended, so that the player rests alone.
      [NotifyName.FRIEND_OPERATE]: () => void BuildingStarProxy.re.sendBuildingStarRestInfoReq(),
    };
  }

  private get rest(): RestOption | null {
    return this.ui.listTangquan.selectedItem;
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const [type] = this.args;
    closeAt(this, BuildingStarProxy.re.buildingStarMainVO.endTime);
    ui.lbTitle.text = Language[BuildingStarRestName[type]];
    ui.btnStart.clickHandler = () => this.start();
    ui.boxInvitation.on('click', this, () => pushView(ui.boxInvitation, 'BuildingStarTangquanFriendDialog', [type]));
    const { BUILDING_STAR_TANGQUAN_FRIEND: INVITED } = RPPath;
    RPMgr.setNode(ui.boxInvitation, buildingStarCtrl.path(Door.BuildingStar2, Place.BuildingStar1, INVITED));
    const { listTangquan } = ui;
    listTangquan.selectEnable = true;
    listTangquan.selectHandler = () => this.showRest();
    listTangquan.array = BuildingStarRestTypeRefMgr.it.getBuildingStarRestByType(type);
    listTangquan.selectedIndex = 0;
    this.showAll();
    void BuildingStarProxy.re.sendBuildingStarRestInfoReq();
  }

  private showAll(): void {
    const { ui } = this;
    const friend = BuildingStarProxy.re.buildingStarTangquanVO.selectFriend();
    showRestingPlayers(ui);
    ui.boxPlayer.visible = friend !== undefined;
    ui.boxInvitation.visible = !friend;
    if (friend) {
      ui.playerHead.setData(friend.personality);
      ui.labName.text = friend.nickname;
      ui.labVip.text = `VIP ${friend.vipLevel}`;
      ui.lbCoopEffect.text = `+${this.bonus}%`;
    }
    this.showRest();
  }

  private get bonus(): number {
    const friend = BuildingStarProxy.re.buildingStarTangquanVO.selectFriend();
    return friend ? (friendRestBonus(this.args[0], friend.friendValue)?.effect ?? 0) : 0;
  }

  /** Shows the effect and cost of the selected rest break. Greys out the button if the player can't rest now. */
  private showRest(): void {
    const { ui, rest } = this;
    ui.listNum.array = [XIN_QING, JI_JI, PI_LAO];
    if (!rest) return;
    const [gain] = ItemUtils.design2itemList(rest.baseReward);
    const [cost] = ItemUtils.design2itemList(rest.vitCost);
    ui.imgPlace.skin = PathUtil.getBuildingStar(rest.imgBGEffect);
    ui.label2.text = rest.title2;
    if (gain) ui.labGain.text = gainText(gain, this.bonus);
    ui.imgItemStart.skin = cost?.getItemIcon() ?? '';
    ui.labStart.text = StringUtil.format(Language.z3, cost ? `-${cost.count}` : '');
    ui.btnStart.gray = this.refusal !== '';
  }

  private get refusal(): string {
    if (BuildingStarProxy.re.buildingStarMainVO.openGlobalState() === SeasonState.notOpen) return Language.t6;
    const [cost] = ItemUtils.design2itemList(this.rest?.vitCost ?? '');
    if (this.args[0] === BuildingStarRestType.RestType1 && ItemUtils.getResItemNum(PI_LAO) <= 0) return Language.x125;
    return cost && ItemUtils.getResItemNum(cost.itemRefId) < Number(cost.count) ? Language.p426 : '';
  }

  private async start(): Promise<void> {
    const { rest, refusal } = this;
    if (refusal) gameHooks.showTips(refusal);
    if (refusal === Language.p426) await BuildingStarUtil.buyTiLiDialog();
    if (rest && !refusal)
      await submit(this.ui.btnStart, () => BuildingStarProxy.re.sendBuildingStarRestReq(rest.refId));
  }
}

const gainText = ({ itemRefId, itemName, count }: ItemVO, bonus: number): string =>
  `${itemName}${restEffectSign(itemRefId)}${MathUtil.brief(addPercent(Number(count), bonus))}`;
