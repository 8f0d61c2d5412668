/** Who was chosen for a team: a place for each, kept when another one leaves. */
export class LineUp {
  readonly slots: number[];

  /** 0 stands for an empty place. */
  constructor(size: number, chosen: readonly number[] = []) {
    this.slots = Array.from({ length: size }, (_, i) => chosen[i] ?? 0);
  }

  get chosen(): number[] {
    return this.slots.filter((id) => id > 0);
  }

  has(id: number): boolean {
    return this.slots.includes(id);
  }

  /** Puts somebody into the first free place, or takes her out. False when there is no room. */
  toggle(id: number): boolean {
    const at = this.slots.indexOf(id);
    const free = this.slots.indexOf(0);
    if (at >= 0) this.slots[at] = 0;
    else if (free >= 0) this.slots[free] = id;
    return at >= 0 || free >= 0;
  }

  /** One key: the best of those who are free, in the order given. */
  fill(free: readonly number[]): void {
    for (const id of free) if (!this.has(id) && !this.toggle(id)) return;
  }
}
