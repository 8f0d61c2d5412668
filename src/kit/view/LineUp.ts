/** Team that the player puts together, with a member's id for each slot; 0 = empty slot. */
export class LineUp {
  readonly slots: number[];

  /** `chosen` contains the id of the member in each slot; 0 = empty slot. */
  constructor(size: number, chosen: readonly number[] = []) {
    this.slots = Array.from({ length: size }, (_, i) => chosen[i] ?? 0);
  }

  get chosen(): number[] {
    return this.slots.filter((id) => id > 0);
  }

  has(id: number): boolean {
    return this.slots.includes(id);
  }

  /**
   * Adds a member to the first empty slot, or removes a member who is already in the team. Returns false if the team is
   * full.
   */
  toggle(id: number): boolean {
    const at = this.slots.indexOf(id);
    const free = this.slots.indexOf(0);
    if (at >= 0) this.slots[at] = 0;
    else if (free >= 0) this.slots[free] = id;
    return at >= 0 || free >= 0;
  }

  /** Fills the empty slots with available members, in the given order. */
  fill(free: readonly number[]): void {
    for (const id of free) if (!this.has(id) && !this.toggle(id)) return;
  }
}
