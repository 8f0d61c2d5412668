import { BaseProxy } from './BaseProxy';

/** Proxy that keeps all data of the player in `state`, which is reset at logout. */
export abstract class StateProxy<S extends object> extends BaseProxy {
  protected state: S = this.fresh();

  /**
   * Returns the initial state, without any data from the server. The constructor calls this before the subclass's
   * fields are initialised.
   */
  protected abstract fresh(): S;

  override clear(): void {
    this.state = this.fresh();
  }
}
