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
import { landingOf, wayUp } from '../stairs';
import { ClimbingMainViewItem } from './item/ClimbingMainViewItem';

const STEP_MS = 200;
/** Points in a millisecond at which the screen follows her up. */
const PACE = 0.18;
/** How far down the screen she stands. */
const EYE_LEVEL = 0.7;

/** The tower. She walks up to the next floor, and then takes it. */
export class ClimbingMainView extends view(ClimbingMainViewUI, eOpenRefId.climbing, ActivityRecordPage) {
  protected readonly records = ClimbingProxy.re.records;
  /** The floor on which she stands: the highest that she has taken, or the one above. */
  private at = -1;
  private isWalking = false;

  protected override listens(): EventHandlers {
    // After a lost fight she may come back stronger.
    return { ...super.listens(), [NotifyName.FIGHT_ATTR_CHANGE]: this.updateUI };
  }

  protected override begin(tower: ClimbingVO): void {
    const { boxReward, btnChallenge, btnGoto, btnReward, imgPlayer } = this.ui;
    const { activityId } = tower.activity;
    const take = (button: typeof btnReward): void => {
      if (!this.isWalking) void submit(button, () => ClimbingProxy.re.sendClimbing(activityId, this.at));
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

  /** Nothing is left to claim when play ends. */
  protected show(tower: ClimbingVO): void {
    if (tower.activity.isOver) {
      gameHooks.showTips(Language.p510);
      this.destroy();
      return;
    }
    this.ui.labPower.text = MathUtil.brief(FightUtil.getTotalTalentPower());
    this.build(tower);
    const { curMaxRefId: highest } = tower;
    if (this.at !== highest && this.at !== highest + 1) {
      this.at = highest;
      this.stand(tower);
    }
    this.showButtons(tower);
  }

  private build(tower: ClimbingVO): void {
    const { boxStoreys, imgPlayer, panel } = this.ui;
    const { storeys } = tower;
    while (boxStoreys.numChildren < storeys.length) boxStoreys.addChild(new ClimbingMainViewItem());
    // The highest comes first.
    storeys.forEach((floors, i) => {
      const storey = boxStoreys.getChildAt(storeys.length - 1 - i) as ClimbingMainViewItem;
      storey.setData(tower, floors, i === 0);
    });
    panel.setChildIndex(imgPlayer, panel.numChildren - 1);
  }

  private showButtons(tower: ClimbingVO): void {
    const { btnChallenge, btnGoto, btnReward } = this.ui;
    const here = tower.next && tower.getClimbingRef(this.at);
    const isTop = !tower.next;
    btnGoto.visible = !isTop && (this.at === 0 || tower.isClimbing(this.at));
    btnChallenge.visible = isTop || (!btnGoto.visible && !!here?.monsterRefId);
    btnChallenge.gray = isTop;
    btnReward.visible = !isTop && !btnGoto.visible && !btnChallenge.visible && !!here?.reward;
    const [canWin, canTake] = [tower.isNextFightLevel(), tower.isTreasureReward()];
    RPMgr.setIcon(canWin || canTake, btnGoto);
    RPMgr.setIcon(canWin, btnChallenge);
    RPMgr.setIcon(canTake, btnReward);
  }

  // Where she is

  private stand(tower: ClimbingVO): void {
    const { imgPlayer, panel } = this.ui;
    const { x, y } = landingOf(this.at, tower.storeys.length);
    imgPlayer.pos(x, y);
    panel.scrollTo(0, this.scrollFor(y));
  }

  private scrollFor = (y: number): number => y - this.ui.panel.height * EYE_LEVEL;

  private async walk(tower: ClimbingVO): Promise<void> {
    if (this.isWalking) return;
    const { imgPlayer, panel } = this.ui;
    this.isWalking = true;
    panel.mouseEnabled = false;
    this.stand(tower);
    const way = wayUp(this.at++, tower.storeys.length);
    this.showButtons(tower);
    for (const point of way) await new Promise<void>((done) => tween(imgPlayer, { ...point }, STEP_MS, { done }));
    panel.mouseEnabled = true;
    this.isWalking = false;
    // She can go on meanwhile.
    const { vScrollBar: bar } = panel;
    const end = this.scrollFor(imgPlayer.y);
    bar.tweenTo(end, Math.abs(bar.value - end) / PACE);
  }
}
