/** Refreshes a stall view after a failed request. Waits for a response before the next refresh, to avoid a loop. */
export class RefreshOnError {
  private isUnanswered = false;

  constructor(private readonly refresh: () => void) {}

  readonly take = (): void => {
    if (this.isUnanswered) return;
    this.isUnanswered = true;
    this.refresh();
  };

  answered(): void {
    this.isUnanswered = false;
  }
}
