import { ELayerType } from '#framework/view/Layer';
import { CommonAlertDialog } from './CommonAlertDialog';

/** The same question above tips, the guide and other dialogs. It shares the name: only one of the two is ever open. */
export class CommonAlertTopDialog extends CommonAlertDialog {
  override getLayerType(): ELayerType {
    return ELayerType.Top;
  }
}
