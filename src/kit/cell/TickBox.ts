import { TickUI } from '#ui/frame/tick';

/** Something that the player turns on and off, and that is kept somewhere. */
export interface Choice {
  get(): boolean;
  set(on: boolean): void;
}

export class TickBox extends TickUI {
  override $varName = 'TickBox';
  private choice: Choice | null = null;

  constructor() {
    super();
    this.on('click', this, () => {
      this.choice?.set(!this.choice.get());
      this.refresh();
    });
  }

  bind(choice: Choice): void {
    this.choice = choice;
    this.refresh();
  }

  /** When it was changed elsewhere. */
  refresh(): void {
    this.check.selected = this.choice?.get() ?? false;
  }
}
