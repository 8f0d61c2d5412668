import { ELayerType } from '#framework/view/Layer';
import { CommonAlertDialog } from './CommonAlertDialog';

/** `CommonAlertDialog` above tips, the guide and other dialogs. Both share a `NAME`, so only one can be open. */
export class CommonAlertTopDialog extends CommonAlertDialog {
  override getLayerType(): ELayerType {
    return ELayerType.Top;
  }
}
