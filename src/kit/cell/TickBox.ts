import { TickUI } from '#ui/frame/tick';

/** On/off setting that is stored, for example on the server. */
export interface ToggleSetting {
  get(): boolean;
  /** May return a promise that resolves when the setting is stored. */
  set(on: boolean): unknown;
}

export class TickBox extends TickUI {
  override $varName = 'TickBox';
  private choice: ToggleSetting | null = null;

  constructor() {
    super();
    this.on('click', this, this.turn);
  }

  bind(choice: ToggleSetting): void {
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

  /** Updates the check mark. Call this if the setting was changed elsewhere. */
  refresh(): void {
    this.check.selected = this.choice?.get() ?? false;
  }
}
