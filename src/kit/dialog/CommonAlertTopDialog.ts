import { ELayerType } from '#framework/view/Layer';
import { CommonAlertDialog } from './CommonAlertDialog';

/** Alert above tips, the guide and other dialogs. If a `CommonAlertDialog` is open, updates that one instead. */
export class CommonAlertTopDialog extends CommonAlertDialog {
  override getLayerType(): ELayerType {
    return ELayerType.Top;
  }
}
