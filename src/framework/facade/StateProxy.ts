import { BaseProxy } from './BaseProxy';

/** Proxy that keeps all data of the player in `state`, which is reset at logout. */
export abstract class StateProxy<S extends object> extends BaseProxy {
  protected state: S = this.fresh();

  /**
   * Returns the state before the server has sent data. The constructor calls it before other members are initialised.
   */
  protected abstract fresh(): S;

  override clear(): void {
    this.state = this.fresh();
  }
}
