import { Script } from '#engine/Script';
import type { PointerEvent } from '#engine/Stage';
import { ViewMgr } from '#framework/view/ViewMgr';
import { bindTap } from '../dialog/bindTap';
import { CommonHelpDialog } from '../dialog/CommonHelpDialog';

/** A tap on the button opens a help text. Without one, there is no button. */
export class HelpBtnScript extends Script {
  private id = 0;

  get sysId(): number {
    return this.id;
  }
  /** Of the text. */
  set sysId(value: number) {
    this.id = value;
    this.owner.visible = value > 0;
  }

  override onClick({ currentTarget }: PointerEvent): void {
    bindTap(currentTarget, CommonHelpDialog.NAME);
    ViewMgr.it.push(CommonHelpDialog, [this.id]);
  }
}
