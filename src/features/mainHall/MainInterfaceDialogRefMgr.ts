import { refMgr } from '#data/ref/refMgr';
import { single } from '#framework/single';
import { mainInterfaceDialogRef } from './tables';

export class MainInterfaceDialogRefMgr extends refMgr(
  mainInterfaceDialogRef,
  'getMainInterfaceDialogRefById',
  'getRefs',
) {
  static get it(): MainInterfaceDialogRefMgr {
    return single(this);
  }
}
