import { BaseProxy } from './BaseProxy';

/** A proxy that holds nothing of the player but its state, which ends with her visit. */
export abstract class StateProxy<S extends object> extends BaseProxy {
  protected state: S = this.fresh();

  /** What is known before the server said anything. Other members are not there yet when it is first called. */
  protected abstract fresh(): S;

  override clear(): void {
    this.state = this.fresh();
  }
}
