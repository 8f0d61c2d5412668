import { popupHiddenToday } from '#features/activities/activity/popupHiddenToday';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { view } from '#framework/view/view';
import { ActivityPumpDialogUI } from '#ui/activityPump/ActivityPumpDialog';
import type { Advert } from '../adverts';

/** Shows adverts one after the other: closing an advert opens the next. */
export class ActivityPumpDialog extends view(ActivityPumpDialogUI, eOpenRefId.activityPump)<readonly Advert[]> {
  private index = 0;

  protected override onInitUI(): void {
    this.ui.imgActivity.on('loaded', this, this.fit);
    for (const control of [this.ui.imgActivity, this.ui.btnGo]) {
      control.on('click', this, (tap) => {
        const { line = 0 } = this.args[this.index] ?? {};
        if (line > 0) GetWayMgr.it.pushMediatorOfIdWithoutArgs(line, tap);
      });
    }
  }

  /** Adapts the dialog to the height of the picture, which varies between adverts. */
  private fit(): void {
    const { ui } = this;
    const { texture, width } = ui.imgActivity;
    if (texture) ui.height = ui.imgActivity.height = Math.round((width * texture.height) / texture.width);
  }

  protected override updateUI(): void {
    const advert = this.args[this.index];
    if (!advert) return;
    const { imgActivity, lbTitle, btnGo, boxSelect } = this.ui;
    const { name, img, imgHtml, line } = advert;
    imgActivity.skin = imgHtml || `ui/activityPump/${img}.png`;
    lbTitle.text = name;
    btnGo.visible = line > 0;
    boxSelect.bind(popupHiddenToday(name));
  }

  override destroy(): void {
    this.index++;
    if (this.index < this.args.length) this.updateUI();
    else super.destroy();
  }
}
