import { loader } from '#engine/load/Loader';
import type { Node } from '#engine/Node';

interface Hold {
  /** Nodes that use the resource, each with its number of uses. */
  readonly users: Map<Node, number>;
  /** Number of uses that don't belong to a node, such as running effects. Call `unclaim` to end such a use. */
  claims: number;
}

/** Tracks which nodes use which resources, so that `sweep` can free the unused ones. */
export class ResourceUsage {
  private readonly holds = new Map<string, Hold>();
  private readonly usedBy = new Map<Node, Set<string>>();

  constructor(private readonly isResident: (path: string) => boolean) {}

  use(path: string, user: Node): void {
    if (!path || user.destroyed || this.isResident(path)) return;
    const { users } = this.of(path);
    users.set(user, (users.get(user) ?? 0) + 1);
    const paths = this.usedBy.get(user) ?? new Set();
    this.usedBy.set(user, paths.add(path));
  }

  /** Ends all uses of resources by a destroyed node. */
  release(user: Node): void {
    for (const path of this.usedBy.get(user) ?? []) this.holds.get(path)?.users.delete(user);
    this.usedBy.delete(user);
  }

  /** Ends one use of a resource by a node. */
  drop(path: string, user: Node): void {
    const users = this.holds.get(path)?.users;
    const count = users?.get(user) ?? 0;
    if (count > 1) users?.set(user, count - 1);
    else users?.delete(user);
  }

  claim(path: string): void {
    if (!this.isResident(path)) this.of(path).claims++;
  }

  unclaim(path: string): void {
    const hold = this.holds.get(path);
    if (hold) hold.claims = Math.max(0, hold.claims - 1);
  }

  isHeld(path: string): boolean {
    const hold = this.holds.get(path);
    if (!hold) return this.isResident(path);
    return hold.claims > 0 || hold.users.size > 0;
  }

  /**
   * Frees all resources that aren't in use. Unused pictures stay cached while there is enough memory, since the next
   * view often shows them again.
   */
  sweep(): void {
    for (const path of this.holds.keys()) {
      if (this.isHeld(path)) continue;
      this.holds.delete(path);
      loader.retire(path);
    }
  }

  *[Symbol.iterator](): Generator<{ path: string; users: Node[] }> {
    for (const [path, { users }] of this.holds) yield { path, users: [...users.keys()] };
  }

  private of(path: string): Hold {
    loader.reclaim(path);
    let hold = this.holds.get(path);
    if (!hold) {
      hold = { users: new Map(), claims: 0 };
      this.holds.set(path, hold);
    }
    return hold;
  }
}
