import type { Callback } from '#engine/Handler';
import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { answer } from '../dialog/answer';
import type { CountBox } from '../item/CountBox';

interface CountUI extends Node {
  readonly boxNum: CountBox;
  readonly btnOK: Button;
  readonly btnCancel: Button;
}

/** Binds a dialog's buttons "OK" and "cancel": each closes the dialog and passes the chosen count to its handler. */
export function bindCountButtons(
  dialog: BaseMediator<CountUI>,
  confirm?: Callback | null,
  cancel?: Callback | null,
  first = 1,
): void {
  const { btnOK, btnCancel, boxNum } = dialog.ui;
  boxNum.count = first;
  btnOK.clickHandler = () => answer(btnOK, dialog, confirm, boxNum.count);
  btnCancel.clickHandler = () => answer(btnCancel, dialog, cancel, boxNum.count);
}
