/** Ids of the members chosen for a team, one per slot. When a member leaves, the others keep their slots. */
export class LineUp {
  readonly slots: number[];

  /** An id of 0 marks an empty slot. */
  constructor(size: number, chosen: readonly number[] = []) {
    this.slots = Array.from({ length: size }, (_, i) => chosen[i] ?? 0);
  }

  get chosen(): number[] {
    return this.slots.filter((id) => id > 0);
  }

  has(id: number): boolean {
    return this.slots.includes(id);
  }

  /** Adds a member to the first free slot, or removes it if it is in the team. Returns false if the team is full. */
  toggle(id: number): boolean {
    const at = this.slots.indexOf(id);
    const free = this.slots.indexOf(0);
    if (at >= 0) this.slots[at] = 0;
    else if (free >= 0) this.slots[free] = id;
    return at >= 0 || free >= 0;
  }

  /** Fills the free slots with available members, in the given order. */
  fill(free: readonly number[]): void {
    for (const id of free) if (!this.has(id) && !this.toggle(id)) return;
  }
}
