import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import type { PointerEvent } from '#engine/Stage';
import { clearTweens, tween } from '#engine/Tween';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { ColorConsts } from '#framework/enums/colours';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { BeVoF4Type } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { setListItemMiddle } from '#kit/list/fitList';
import { RepeatImageScript } from '#kit/script/RepeatImageScript';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { ClothesTargetViewUI } from '#ui/dress/clothesTarget/ClothesTargetView';
import { ClothesTargetMgr } from '../../ClothesTargetMgr';
import { DressHelper } from '../../DressHelper';
import { ClothingSuitRefMgr } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

const VISIBLE_TARGETS = 3;
const OPEN_TARGET_COLOUR = '#f64b4b';
const SPINNER_AFTER = 200;
const TURN_MS = 1000;
const { clothesTarget } = CmdTaskType;

/** Tasks that reward the pieces of a suit, next to a figure that wears the whole suit. */
export class ClothesTargetView extends view(ClothesTargetViewUI, eOpenRefId.clothesTarget) {
  private shownSuit = 0;

  protected override listens(): EventHandlers {
    const { TaskInfoList, TaskReward, TaskInfoVobc, ItemBc } = CmdCode;
    return onAny([TaskInfoList, TaskReward, TaskInfoVobc, ItemBc], this.showTargets);
  }

  protected override onInitUI(): void {
    const { listTarget } = this.ui;
    listTarget.selectEnable = true;
    listTarget.selectHandler = () => this.showTarget();
    void TaskProxy.re.requestTaskInfoByType([clothesTarget]);
  }

  protected override updateUI(): void {
    this.showTargets();
  }

  private showTargets(): void {
    const { listTarget } = this.ui;
    const { open } = ClothesTargetMgr.it;
    if (open.length === 0) {
      this.destroy();
      return;
    }
    if (open.length <= VISIBLE_TARGETS) setListItemMiddle(listTarget, open.length, VISIBLE_TARGETS);
    const before = listTarget.selectedIndex;
    const shown = (listTarget.selectedItem as CmdTaskInfoVO | null)?.taskRefId;
    listTarget.array = open;
    // Keep the same task selected: a completed task moves behind the unfinished ones.
    const at = open.findIndex(({ taskRefId }) => taskRefId === shown);
    listTarget.selectedIndex = at < 0 ? Math.max(0, listTarget.selectedIndex) : at;
    if (listTarget.selectedIndex !== before) listTarget.scrollTo(listTarget.selectedIndex);
    this.showTarget();
  }

  private showTarget(): void {
    const { ui } = this;
    const task = ui.listTarget.selectedItem as CmdTaskInfoVO | null;
    const row = task && ClothesTargetMgr.it.getRefById(task.taskRefId);
    if (!row) return;
    const isReached = task.state === TaskState.Achieved;
    const progress = longToNumber(task.progress);
    const suit = DressUtil.getSuitIdByItemId(ItemUtils.design2itemList(row.reward)[0]?.itemRefId ?? 0);
    ui.txtDesc.text = row.desc;
    ui.txtProgress.text = `(${progress}/${row.count})`;
    ui.txtProgress.color = progress >= row.count ? ColorConsts.GREEN : OPEN_TARGET_COLOUR;
    ui.btnAction.$f4 = BeVoF4Type.TASK + row.id;
    ui.btnAction.label = isReached ? Language.p200 : Language.b13;
    ui.btnAction.skin = `ui/kit/${isReached ? 'buttonGold' : 'buttonGreen'}.png`;
    RPMgr.setIcon(isReached, ui.btnAction);
    ui.btnAction.clickHandler = (tap: PointerEvent) => {
      if (isReached) void submit(ui.btnAction, () => TaskProxy.re.requestTaskReward(clothesTarget, row.id));
      else {
        this.destroy();
        GetWayMgr.it.pushMediatorOfIdWithoutArgs(row.targetLocation, tap);
      }
    };
    this.showSuit(suit);
  }

  private showSuit(suit: number): void {
    const { ui } = this;
    const row = ClothingSuitRefMgr.it.getClothingSuitRefById(suit);
    if (!row || this.shownSuit === suit) return;
    this.shownSuit = suit;
    ui.txtSuit.text = row.name;
    ui.listStar.getScript(RepeatImageScript).update(row.order, 'ui/common/com_icon_stars_01.png');
    clock.once(SPINNER_AFTER, this, this.spin);
    DressHelper.putModelWithSuit(ui.boxModel, suit, () => {
      if (this.shownSuit !== suit) return;
      this.stopSpinning();
    });
  }

  private spin(): void {
    const { imgLoading } = this.ui;
    imgLoading.visible = true;
    imgLoading.rotation = 0;
    tween(imgLoading, { rotation: 360 }, TURN_MS, { done: () => this.spin() });
  }

  private stopSpinning(): void {
    clock.clear(this, this.spin);
    clearTweens(this.ui.imgLoading);
    this.ui.imgLoading.visible = false;
  }

  protected override onClose(): void {
    clock.clear(this, this.spin);
  }
}
