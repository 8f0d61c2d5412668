let instances = new WeakMap<object, unknown>();

/** The one instance of a class, made at first use. Each class has its own, derived ones too. */
export function singleton<T>(type: new (...args: any[]) => T, ...args: unknown[]): T {
  let instance = instances.get(type) as T | undefined;
  if (instance === undefined) {
    instance = new type(...args);
    instances.set(type, instance as unknown);
  }
  return instance;
}

/** The next use makes a new instance. */
export function resetSingleton(type: object): void {
  instances.delete(type);
}

/** As when the page loads. */
export function resetAllSingletons(): void {
  instances = new WeakMap();
}
