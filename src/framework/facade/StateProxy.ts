import { BaseProxy } from './BaseProxy';

/** Keeps all that it knows of the player in one record, and a new one for the next player: nothing can be forgotten. */
export abstract class StateProxy<S extends object> extends BaseProxy {
  private held: S | null = null;

  protected abstract fresh(): S;

  get state(): S {
    this.held ??= this.fresh();
    return this.held;
  }

  override clear(): void {
    this.held = null;
  }
}
