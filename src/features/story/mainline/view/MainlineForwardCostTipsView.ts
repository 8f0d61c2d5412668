import { PlayerProxy } from '#data/player/PlayerProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { MainlineForwardCostTipsViewUI } from '#ui/mainline/MainlineForwardCostTipsView';

/** Warns that the next step is expensive, and suggests upgrading partners to make it cheaper. */
export class MainlineForwardCostTipsView extends view(MainlineForwardCostTipsViewUI, eOpenRefId.main)<
  readonly [type: number, goOn: () => void]
> {
  private isOff = false;

  protected override onInitUI(): void {
    const { btnCancel, btnOK, boxNoTip } = this.ui;
    boxNoTip.bind({
      get: () => this.isOff,
      set: (on) => {
        this.isOff = on;
      },
    });
    btnCancel.clickHandler = () => {
      void PlayerProxy.re.sendPlayerSaveTempData(TEMP_DATA_KEY.MAINLINE_COST_TIP, String(this.isOff));
      this.destroy();
      this.args[1]();
    };
    btnOK.clickHandler = () => {
      this.destroy();
      GetWayMgr.it.pushMediatorOfId(eOpenRefId.talent);
    };
  }

  protected override updateUI(): void {
    const [type] = this.args;
    this.isOff = PlayerProxy.re.getTempData(TEMP_DATA_KEY.MAINLINE_COST_TIP) === 'true';
    this.ui.boxNoTip.refresh();
    this.ui.lbText.text = `${type === 0 ? Language.p559 : Language.p560}？`;
  }
}
