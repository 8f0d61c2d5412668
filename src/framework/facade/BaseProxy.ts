import { AppFacade } from './AppFacade';

/** Holds one feature's data and sends its requests. */
export abstract class BaseProxy {
  static readonly NAME: string = '';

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

export interface ProxyClass<T extends BaseProxy = BaseProxy> {
  readonly NAME: string;
  new (name: string): T;
}

/** The registered proxy of a class's name; nothing before it is registered. */
export function proxyOf<T extends BaseProxy>(type: ProxyClass<T>): T {
  return AppFacade.it.retrieveProxy(type.NAME) as T;
}

export function registerProxies(types: readonly ProxyClass[]): void {
  for (const type of types) {
    if (!type.NAME) throw new Error('Please check that the NAME attribute is set');
    AppFacade.it.registerProxy(new type(type.NAME));
  }
}
