import { TickUI } from '#ui/frame/tick';

/** Something that the player turns on and off, and that is kept somewhere. */
export interface Choice {
  get(): boolean;
  /** Gives a promise where it takes a while until that is kept. */
  set(on: boolean): unknown;
}

export class TickBox extends TickUI {
  override $varName = 'TickBox';
  private choice: Choice | null = null;

  constructor() {
    super();
    this.on('click', this, this.turn);
  }

  bind(choice: Choice): void {
    this.choice = choice;
    this.refresh();
  }

  private async turn(): Promise<void> {
    const { choice } = this;
    const kept = choice?.set(!choice.get());
    this.refresh();
    try {
      await kept;
    } finally {
      if (!this.destroyed) this.refresh();
    }
  }

  /** When it was changed elsewhere. */
  refresh(): void {
    this.check.selected = this.choice?.get() ?? false;
  }
}
