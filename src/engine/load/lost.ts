import { clock } from '../Clock';

const FIRST_PAUSE = 1_000;
const LONGEST_PAUSE = 8_000;

interface Wish {
  isWanted(): boolean;
  /**
   * Retries the load and returns whether it succeeded. After another connection error, the implementation must call
   * `wishFor` to schedule the next retry.
   */
  again(): Promise<boolean>;
}

/**
 * Retries resources after connection errors, a single resource at a time and at growing intervals. As soon as a
 * resource has loaded, all others are retried immediately.
 */
class Lost {
  private readonly wishes = new Set<Wish>();
  private pause = FIRST_PAUSE;

  wishFor(wish: Wish): void {
    this.wishes.add(wish);
    if (!clock.real.has(this, this.tryOne)) clock.real.once(this.pause, this, this.tryOne);
  }

  private async tryOne(): Promise<void> {
    for (const wish of this.wishes) if (!wish.isWanted()) this.wishes.delete(wish);
    const [first] = this.wishes;
    if (!first) return;
    this.wishes.delete(first);
    const isBack = await first.again();
    this.pause = isBack ? FIRST_PAUSE : Math.min(2 * this.pause, LONGEST_PAUSE);
    const others = [...this.wishes];
    this.wishes.clear();
    for (const other of others) {
      if (!isBack) this.wishFor(other);
      else if (other.isWanted()) void other.again();
    }
  }
}

export const lost = new Lost();
