import { AppFacade } from './AppFacade';

/** Holds one feature's data and sends its requests. */
export abstract class BaseProxy {
  static readonly NAME: string = '';

  /** The registered proxy of the class's name; nothing before it is registered. Each class declares its type. */
  static get re(): BaseProxy {
    return AppFacade.it.retrieveProxy(this.NAME)!;
  }

  constructor(readonly proxyName: string) {}

  /** Subscribes the feature's broadcasts and events; they stay for the life of the page. */
  onRegister(): void {}

  /** Runs at the server's midnight. */
  dealOClock(): void | Promise<void> {}

  /** Runs at the server's five o'clock, when the game's day begins. */
  deal5Clock(): void | Promise<void> {}

  /** Drops all that belongs to the logged-in player. */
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
