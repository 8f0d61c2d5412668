import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Badges } from '#data/redpoint/badges';
import { RPMgr } from '#data/redpoint/RPMgr';
import { sortRows } from '#data/ref/rows';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { clock } from '#engine/Clock';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { goalState } from '#features/activities/activity/StepRules';
import { showSuitPreview } from '#features/outfitEvents/clothingActivity/showSuitPreview';
import type { OutfitPieceRow } from '#features/outfitEvents/clothingActivity/view/item/OutfitPiece';
import { OutfitPage } from '#features/outfitEvents/clothingActivity/view/OutfitPage';
import { eUSE_DECOMPOSE } from '#framework/enums/items';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ViewName } from '#framework/view/Views';
import { view } from '#framework/view/view';
import { showOwnedOfNeeded } from '#kit/look';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CommonClothingActivityViewUI } from '#ui/clothingActivityMoonCloud/CommonClothingActivityView';
import type { PointEventProxy, PointEventRecord } from '../PointEventProxy';
import { toPointGoal } from '../PointEventRules';

/** Argument of the view that also opens a dialog: 2 = tasks, 3 = packs. */
const [TASKS, PACKS] = [2, 3];
const PICTURES = 'ui/commonClothingActivity';

/** Base class for the main view of an outfit event in which the player's points unlock the pieces of an outfit. */
export abstract class PointEventView extends view(CommonClothingActivityViewUI, 0, OutfitPage)<number | undefined> {
  protected abstract readonly event: PointEventProxy;
  protected abstract readonly badges: Badges;
  protected abstract readonly dialogs: readonly [gift: Dialog, task: Dialog, pack: Dialog];

  protected get records() {
    return this.event.records;
  }

  protected override listens(): EventHandlers {
    return { ...super.listens(), [CmdCode.ItemUse]: ([item, count]) => this.showPointGain(item, count) };
  }

  protected override begin({ activity, words }: PointEventRecord): void {
    const { boxCut, btnGift, btnPack, btnTask, imgCost, lbDesc, txtName } = this.ui;
    const [gift, task, pack] = this.dialogs;
    const item = new ItemVO(this.event.itemId, 1);
    this.setTitle(activity.activityName);
    lbDesc.text = activity.description;
    this.showPictures(activity);
    txtName.text = words[0]?.desc || Language.outfitPoints;
    imgCost.skin = item.getItemIcon();
    btnGift.clickHandler = () => pushView(btnGift, gift);
    btnTask.clickHandler = () => pushView(btnTask, task);
    btnPack.clickHandler = () => pushView(btnPack, pack);
    boxCut.clickHandler = () => {
      if (ItemUtils.checkAndShowConsumeEnough([item])) pushView(boxCut, 'ItemUseDialog', [item, eUSE_DECOMPOSE.use]);
    };
    const wearers = { gift: btnGift, task: btnTask, pack: btnPack, item: boxCut };
    for (const [step, button] of Object.entries(wearers)) RPMgr.setNode(button, this.badges.path(step));
    const [suit = 0, scale] = activity.extend.split('_').map(Number);
    this.wear(suit, scale);
    const first = this.args === TASKS ? task : this.args === PACKS ? pack : null;
    if (first) clock.frameOnce(1, this.ui, () => pushView(null, first));
  }

  /** Replaces the default pictures by those that operators have configured. */
  private showPictures({ activityLogo, buttonIcon1, buttonIcon3, giftIcon, icon }: DynamicActivityVO): void {
    const { btnGift, btnPack, btnTask, imgGround, imgName } = this.ui;
    const pictures = [
      [imgName, activityLogo],
      [btnGift.imgIcon, buttonIcon1],
      [btnTask.imgIcon, buttonIcon3],
      [btnPack.imgIcon, giftIcon],
    ] as const;
    for (const [image, name] of pictures) if (name) image.skin = `${PICTURES}/${name}.png`;
    this.hasOwnGround = icon !== '';
    if (icon) imgGround.skin = `${PICTURES}/${icon}.jpg`;
  }

  protected override look(suit: number): void {
    showSuitPreview(this.ui.boxCharacter, suit, this.ui.imgGround, this.hasOwnGround);
  }

  protected override show({ activity, point, rewardRefId, rewards }: PointEventRecord): void {
    const { listPiece, txtItem, txtName, txtValue } = this.ui;
    txtValue.text = `${point}`;
    showOwnedOfNeeded(txtItem, ItemUtils.getResItemNum(this.event.itemId), 1);
    listPiece.array = sortRows(rewards, 'value').map((row): OutfitPieceRow => {
      const state = goalState(toPointGoal(row), point, rewardRefId);
      return {
        piece: ItemUtils.design2itemList(row.reward)[0]!,
        price: null,
        note: `${row.value}${txtName.text}`,
        state: state === 'ready' ? 'open' : state === 'done' ? 'done' : 'locked',
        calls: state === 'ready',
        get: (button) => submit(button, () => this.event.sendTakeReward(activity.activityId, row.refId)),
      };
    });
  }

  private showPointGain(item: number, count: number): void {
    if (item !== this.event.itemId) return;
    const gain = count * Number(ItemRefMgr.it.getItemRef(item)?.effectValue ?? 0);
    const words = this.records.get()?.words[1]?.desc || Language.outfitPoints;
    gameHooks.showTips(`${words}+${gain}`);
  }
}

type Dialog = Extract<
  ViewName,
  `${'CommonClothingActivity' | 'ClothingActivityMoonCloud'}${'Gift' | 'Task' | 'Pack'}View`
>;
