import type { XY } from '#engine/Node';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { BuildingMarketViewUI } from '#ui/marketing/BuildingMarketView';

const SKIP = eOpenRefId.activitySkip;
const USED = 'FireWork';

/** Dark overlay on the street during a celebration's fireworks. Shows the growing score, which sets the reward. */
export class BuildingMarketView extends BuildingMarketViewUI {
  private score = 0;
  private total = 0;
  private share = 0;

  setData(total: number, shops: number): void {
    const { imgSkip } = this;
    this.total = total;
    this.share = Math.ceil(total / (2 * shops));
    this.addScore(0);
    imgSkip.visible = !gameHooks.hideRecharge();
    imgSkip.clickHandler = () => this.skip();
    if (gameHooks.functionClosed(SKIP)) UIHelper.addVipUnlockItem(imgSkip, SKIP);
    newFeatureBadge.show(imgSkip, SKIP, USED);
  }

  /** Score that each small firework adds. The celebration reaches its total score after two fireworks per shop. */
  getAddScore(): number {
    return this.share;
  }

  addScore(amount: number): void {
    this.score = Math.min(this.total, this.score + amount);
    this.lbScore.text = this.score;
    this.pbScore.value = this.score / this.total;
  }

  /** Target of the flying coins: the centre of the score label, in coordinates of `boxShow`. */
  getLocalTarget(): XY {
    const { lbScore } = this;
    return this.boxShow.globalToLocal(lbScore.centre());
  }

  private skip(): void {
    if (!OpenMgr.checkTipsOpen(SKIP)) return;
    newFeatureBadge.hide(this.imgSkip, USED);
    EventCenter.event(NotifyName.FIRE_WORKS_END);
  }
}
