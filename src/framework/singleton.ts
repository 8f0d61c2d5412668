let instances = new WeakMap<object, unknown>();

/** Returns the only instance of a class, and creates it at first use. Subclasses have their own instances. */
export function singleton<T>(type: new (...args: any[]) => T, ...args: unknown[]): T {
  let instance = instances.get(type) as T | undefined;
  if (instance === undefined) {
    instance = new type(...args);
    instances.set(type, instance as unknown);
  }
  return instance;
}

/** Discards the instance: the next use creates a new one. */
export function resetSingleton(type: object): void {
  instances.delete(type);
}

/** Discards all instances. Only for tests. */
export function resetAllSingletons(): void {
  instances = new WeakMap();
}
