import { clock } from '#engine/Clock';
import { Script } from '#engine/Script';
import type { PointerEvent } from '#engine/Stage';
import { pushView } from '../view/tap';

/** A tap on the button opens a help text. Without one, the button is there only if its view answers the tap. */
export class HelpBtnScript extends Script {
  private id = 0;

  get sysId(): number {
    return this.id;
  }
  /** Of the text. */
  set sysId(value: number) {
    this.id = value;
    this.showButton();
  }

  /** The view binds its controls right after this. */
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
