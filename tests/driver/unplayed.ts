import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseProxy } from '#framework/facade/BaseProxy';

/** What a proxy is like when it knows of nobody. Unlike the one that plays, this one hears no news. */
export function unplayed({ constructor: Type, proxyName }: BaseProxy): BaseProxy {
  const facade = AppFacade.it;
  facade.listen = () => {};
  try {
    return new (Type as new (name: string) => BaseProxy)(proxyName);
  } finally {
    Reflect.deleteProperty(facade, 'listen');
  }
}
