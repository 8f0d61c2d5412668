import { AppFacade } from './AppFacade';

/** Base class for the client's data of one feature. Subclasses also send the feature's requests to the server. */
export abstract class BaseProxy {
  static readonly NAME: string = '';

  /**
   * The registered instance of a proxy class, such as `ShopProxy.re`. Undefined before the registration. Each subclass
   * declares `re` again with its own type.
   */
  static get re(): BaseProxy {
    return AppFacade.it.retrieveProxy(this.NAME)!;
  }

  constructor(readonly proxyName: string) {}

  /** Override this to subscribe to broadcasts and events. Subscriptions last until the page reloads. */
  onRegister(): void {}

  /** Called at midnight, server time, when a new game day begins. */
  dealOClock(): void | Promise<void> {}

  /** Called at 5 a.m., server time. No proxy uses this at the moment. */
  deal5Clock(): void | Promise<void> {}

  /** Resets the data of the logged-in player. Called at logout. */
  clear(): void {}
}

export interface ProxyClass {
  readonly NAME: string;
  new (name: string): BaseProxy;
}

export function registerProxies(types: readonly ProxyClass[]): void {
  for (const type of types) {
    if (!type.NAME) throw new Error('Please check that the NAME attribute is set');
    AppFacade.it.registerProxy(new type(type.NAME));
  }
}
