import { clock } from '#engine/Clock';
import { Script } from '#engine/Script';
import type { PointerEvent } from '#engine/Stage';
import { pushView } from '../view/tap';

/** Opens a help text when the button is tapped. Hides buttons with neither a help text nor a tap handler. */
export class HelpBtnScript extends Script {
  private id = 0;

  get sysId(): number {
    return this.id;
  }
  /** Id of the help text that the button opens; 0 for none. */
  set sysId(value: number) {
    this.id = value;
    this.showButton();
  }

  /** Waits until the view has added its tap handlers. A button without help text and tap handler is hidden. */
  override onStart(): void {
    clock.callLater(this.owner, () => this.showButton());
  }

  private showButton(): void {
    const { owner } = this;
    const isHeard = owner.listeners('click').some(({ caller }) => caller !== this);
    owner.visible = this.id > 0 || isHeard;
  }

  override onClick({ currentTarget }: PointerEvent): void {
    if (this.id > 0) pushView(currentTarget, 'CommonHelpDialog', [this.id]);
  }
}
