import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseProxy } from '#framework/facade/BaseProxy';

/** Creates a proxy of the same class in its initial state. It doesn't listen to any events. */
export function createFreshProxy({ constructor: Type, proxyName }: BaseProxy): BaseProxy {
  const facade = AppFacade.it;
  facade.listen = () => {};
  try {
    return new (Type as new (name: string) => BaseProxy)(proxyName);
  } finally {
    Reflect.deleteProperty(facade, 'listen');
  }
}
