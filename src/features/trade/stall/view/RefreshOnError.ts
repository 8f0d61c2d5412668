/**
 * Refreshes a stall view after a failed request, which may mean that the stalls have changed. Doesn't refresh again
 * until a response arrives, to avoid a loop.
 */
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
