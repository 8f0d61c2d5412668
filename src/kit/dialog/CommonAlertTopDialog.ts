import { ELayerType } from '#framework/view/Layer';
import { CommonAlertDialog } from './CommonAlertDialog';

/**
 * Variant of `CommonAlertDialog` that appears above tips, the guide and other dialogs. Both have the same `NAME`, so
 * only one of them can be open.
 */
export class CommonAlertTopDialog extends CommonAlertDialog {
  override getLayerType(): ELayerType {
    return ELayerType.Top;
  }
}
