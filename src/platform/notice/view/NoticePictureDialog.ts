import { ELayerType } from '#framework/view/Layer';
import { LayerMgr } from '#framework/view/LayerMgr';
import { view } from '#framework/view/view';
import { NoticePictureDialogUI } from '#ui/platform/notice/NoticePictureDialog';

/** Shows a picture of a notice as wide as the screen. A tap closes it. */
export class NoticePictureDialog extends view(NoticePictureDialogUI)<string> {
  override getLayerType(): ELayerType {
    return ELayerType.Top;
  }

  protected override onInitUI(): void {
    this.ui.imgPicture.on('click', this, this.destroy);
  }

  protected override updateUI(): void {
    const { ui } = this;
    ui.imgPicture.loadImage(this.args, () => {
      const { width = 1, height = 1 } = ui.imgPicture.texture ?? {};
      ui.imgPicture.height = (ui.imgPicture.width * height) / width;
      ui.panel.height = Math.min(ui.imgPicture.height, LayerMgr.it.getContainerHeight());
    });
  }
}
