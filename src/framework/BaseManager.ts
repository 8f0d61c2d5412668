import { singleton } from './singleton';

/** Base class of singletons that are reached through `ins()`. */
export abstract class BaseManager {
  static ins<T>(this: new (...args: any[]) => T, ...args: unknown[]): T {
    return singleton(this, ...args);
  }
}
