/**
 * Whatever was refused, stalls may have changed: her view looks once more. That this is refused too is no reason to go
 * on asking.
 */
export class SecondLook {
  private isUnanswered = false;

  constructor(private readonly look: () => void) {}

  readonly take = (): void => {
    if (this.isUnanswered) return;
    this.isUnanswered = true;
    this.look();
  };

  answered(): void {
    this.isUnanswered = false;
  }
}
