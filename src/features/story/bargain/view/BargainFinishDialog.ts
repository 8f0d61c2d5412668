import { ItemUtils } from '#data/item/ItemUtils';
import { ease } from '#engine/ease';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { flyToCounters } from '#kit/reward/flyToCounters';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import type { CmdBargainFinishRspMsg, CmdBargainOneKeyPassRspMsg } from '#protocol/net';
import { BargainFinishdialogUI } from '#ui/bargain/BargainFinishdialog';
import { BargainProxy } from '../BargainProxy';
import { BargainRefMgr } from '../BargainRefMgr';
import { GRADE_S, parseGradeThresholds } from '../BargainRules';

const STAMP_MS = 420;

/** Grade and rewards of a finished negotiation. */
export class BargainFinishDialog extends view(BargainFinishdialogUI, eOpenRefId.acquisition)<
  CmdBargainFinishRspMsg | CmdBargainOneKeyPassRspMsg
> {
  static override readonly NAME: string = 'BargainFinishDialog';

  protected override onInitUI(): void {
    this.ui.on('click', this, this.destroy);
  }

  protected override updateUI(): void {
    const { ui, args } = this;
    const { stageRefId, star, score, reward } = args;
    // If the score is too low for any grade, show a grey C and the score that a C requires.
    ui.imgStar.skin = BargainProxy.re.getStarSkin(Math.max(1, star));
    ui.imgStar.gray = star < 1;
    ui.imgStar.sway.from({ scaleX: 2.4, scaleY: 2.4, rotation: -20 }, STAMP_MS, ease.backOut);
    ui.lbScore.text = star < 1 ? `${longToNumber(score)}/${leastScore(stageRefId)}` : longToNumber(score);
    ui.box.visible = reward.length > 0;
    if (star < 1) this.setTitle(Language.bargainFailed);
    else celebrate(ui, star >= GRADE_S ? 'great' : 'small');
    showRewardGrid(ui.listItem, ItemUtils.server2itemList(reward));
  }

  protected override onClose(): void {
    flyToCounters(this.ui.listItem.cells);
  }

  protected override finalClose(): void {
    AppFacade.it.eventAll(NotifyName.DIALOG_CLOSE, BargainFinishDialog.NAME);
    if (this.args.unlockStage) ViewMgr.it.push('BargainUnlockStageView');
  }
}

function leastScore(stage: number): number {
  const { scoreRefId } = BargainRefMgr.it.getStage(stage)!;
  return parseGradeThresholds(BargainRefMgr.it.getScore(scoreRefId)!)[0]!;
}
