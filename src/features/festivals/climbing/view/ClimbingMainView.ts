import { RPMgr } from '#data/redpoint/RPMgr';
import { tween } from '#engine/Tween';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { ClimbingMainViewUI } from '#ui/climbing/ClimbingMainView';
import { ClimbingProxy } from '../ClimbingProxy';
import type { ClimbingVO } from '../ClimbingVO';
import { floorPosition, stairsPath } from '../stairs';
import { ClimbingMainViewItem } from './item/ClimbingMainViewItem';

const STEP_MS = 200;
/** Speed at which the view scrolls to the player's figure, in pixels per millisecond. */
const SCROLL_SPEED = 0.18;
/** Vertical position of the player's figure on the screen, as a share of the panel's height. */
const EYE_LEVEL = 0.7;

/** Tower view. The player walks up to the next floor, then fights or claims the treasure there. */
export class ClimbingMainView extends view(ClimbingMainViewUI, eOpenRefId.climbing, ActivityRecordPage) {
  protected readonly records = ClimbingProxy.re.records;
  /**
   * Floor on which the player's figure stands: the highest completed floor, or the next one if the figure has walked
   * there.
   */
  private currentFloor = -1;
  private isWalking = false;

  protected override listens(): EventHandlers {
    // Update the displayed power of the player's partners when they become stronger.
    return { ...super.listens(), [NotifyName.FIGHT_ATTR_CHANGE]: this.updateUI };
  }

  protected override begin(tower: ClimbingVO): void {
    const { boxReward, btnChallenge, btnGoto, btnReward, imgPlayer } = this.ui;
    const { activityId } = tower.activity;
    const take = (button: typeof btnReward): void => {
      if (!this.isWalking) void submit(button, () => ClimbingProxy.re.sendClimbing(activityId, this.currentFloor));
    };
    void imgPlayer.wear(DressProxy.re.getDressClothes());
    btnGoto.clickHandler = () => this.walk(tower);
    btnReward.clickHandler = () => take(btnReward);
    btnChallenge.clickHandler = () => {
      if (btnChallenge.gray) UIHelper.showTips(Language.isPassAllStage);
      else take(btnChallenge);
    };
    boxReward.clickHandler = () => pushView(boxReward, 'CommonRewardPreviewDialog', { itemList: tower.getAllReward() });
  }

  /** Shows the tower. Closes the view when the play phase has ended, because no rewards can be claimed then. */
  protected show(tower: ClimbingVO): void {
    if (tower.activity.isOver) {
      gameHooks.showTips(Language.p510);
      this.destroy();
      return;
    }
    this.ui.labPower.text = MathUtil.brief(FightUtil.getTotalTalentPower());
    this.build(tower);
    const { curMaxRefId: highest } = tower;
    if (this.currentFloor !== highest && this.currentFloor !== highest + 1) {
      this.currentFloor = highest;
      this.placePlayer(tower);
    }
    this.showButtons(tower);
  }

  private build(tower: ClimbingVO): void {
    const { boxStoreys, imgPlayer, panel } = this.ui;
    const { storeys } = tower;
    while (boxStoreys.numChildren < storeys.length) boxStoreys.addChild(new ClimbingMainViewItem());
    // `boxStoreys` begins with the highest storey.
    storeys.forEach((floors, i) => {
      const storey = boxStoreys.getChildAt(storeys.length - 1 - i) as ClimbingMainViewItem;
      storey.setData(tower, floors, i === 0);
    });
    panel.setChildIndex(imgPlayer, panel.numChildren - 1);
  }

  private showButtons(tower: ClimbingVO): void {
    const { btnChallenge, btnGoto, btnReward } = this.ui;
    const here = tower.next && tower.getClimbingRef(this.currentFloor);
    const isTop = !tower.next;
    btnGoto.visible = !isTop && (this.currentFloor === 0 || tower.isClimbing(this.currentFloor));
    btnChallenge.visible = isTop || (!btnGoto.visible && !!here?.monsterRefId);
    btnChallenge.gray = isTop;
    btnReward.visible = !isTop && !btnGoto.visible && !btnChallenge.visible && !!here?.reward;
    const [canWin, canTake] = [tower.isNextFightLevel(), tower.isTreasureReward()];
    RPMgr.setIcon(canWin || canTake, btnGoto);
    RPMgr.setIcon(canWin, btnChallenge);
    RPMgr.setIcon(canTake, btnReward);
  }

  // Moves the player's figure to its floor without animation, and scrolls there.

  private placePlayer(tower: ClimbingVO): void {
    const { imgPlayer, panel } = this.ui;
    const { x, y } = floorPosition(this.currentFloor, tower.storeys.length);
    imgPlayer.pos(x, y);
    panel.scrollTo(0, this.scrollFor(y));
  }

  private scrollFor = (y: number): number => y - this.ui.panel.height * EYE_LEVEL;

  private async walk(tower: ClimbingVO): Promise<void> {
    if (this.isWalking) return;
    const { imgPlayer, panel } = this.ui;
    this.isWalking = true;
    panel.mouseEnabled = false;
    this.placePlayer(tower);
    const way = stairsPath(this.currentFloor++, tower.storeys.length);
    this.showButtons(tower);
    for (const point of way) await new Promise<void>((done) => tween(imgPlayer, { ...point }, STEP_MS, { done }));
    panel.mouseEnabled = true;
    this.isWalking = false;
    // Scroll after the controls are enabled, so that the player needn't wait for it.
    const { vScrollBar: bar } = panel;
    const end = this.scrollFor(imgPlayer.y);
    bar.tweenTo(end, Math.abs(bar.value - end) / SCROLL_SPEED);
  }
}
