import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseProxy } from '#framework/facade/BaseProxy';

/** Creates another proxy of the given one's class, in its initial state and without event listeners. */
export function createFreshProxy({ constructor: Type, proxyName }: BaseProxy): BaseProxy {
  const facade = AppFacade.it;
  facade.listen = () => {};
  try {
    return new (Type as new (name: string) => BaseProxy)(proxyName);
  } finally {
    Reflect.deleteProperty(facade, 'listen');
  }
}
