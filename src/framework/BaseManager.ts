import { singleton } from './singleton';

/** Managers whose one instance is asked for by `ins()`. */
export abstract class BaseManager {
  static ins<T>(this: new (...args: any[]) => T, ...args: unknown[]): T {
    return singleton(this, ...args);
  }
}
