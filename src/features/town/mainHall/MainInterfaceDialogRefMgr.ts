import { refs } from '#data/ref/refs';
import { mainInterfaceDialogRef } from './tables';

export const MainInterfaceDialogRefMgr = refs(mainInterfaceDialogRef, {
  id: 'getMainInterfaceDialogRefById',
  all: 'getRefs',
});
