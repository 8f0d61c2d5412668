import { clock } from '#engine/Clock';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { pushView } from '#kit/view/tap';
import { CompleteDialogUI } from '#ui/investment/CompleteDialog';
import { comicPictureFile } from '../comic';
import type { InvestmentInfoVO } from '../InvestmentInfoVO';
import { InvestmentStepRefMgr } from '../InvestmentRefs';
import { showProjectInfo } from './face';

/**
 * Time in milliseconds after the opening in which taps don't close the dialog. They may have been meant for the last
 * payment.
 */
const LOOK_MS = 1000;

/** Tells the player that a project is finished. A button opens the dialog for listing the project on the market. */
export class CompleteDialog extends view(CompleteDialogUI, eOpenRefId.investor)<readonly [InvestmentInfoVO]> {
  override isCloseOnSide(): boolean {
    return super.isCloseOnSide() && clock.now - this.openTime >= LOOK_MS;
  }

  protected override onInitUI(): void {
    const { btnUnion } = this.ui;
    btnUnion.clickHandler = () => {
      pushView(btnUnion, 'CombineDialog', this.args);
      this.destroy();
    };
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid80, this.ui.btnUnion);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { baseInfo } = this.args[0];
    const last = InvestmentStepRefMgr.it.getInvestmentStepRefById(baseInfo.investmentRefId).at(-1);
    showProjectInfo(ui, baseInfo);
    ui.imgComic.skin = last ? comicPictureFile(last.id, last.comicGrid, last.process) : '';
    celebrate(ui);
  }
}
