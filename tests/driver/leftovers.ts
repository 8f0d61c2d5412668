import { inspect } from 'node:util';
import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseProxy } from '#framework/facade/BaseProxy';

/** Remembers for each player what she was told. */
const BY_PLAYER = ['FuncOpenProxy'];

const held = (proxy: BaseProxy): string => inspect(proxy, { depth: 5 });

/** After a logout: the proxies that hold something which a new one doesn't. */
export const leftovers = (): string[] =>
  AppFacade.it.allProxies
    .filter((proxy) => {
      const Type = proxy.constructor as new (name: string) => BaseProxy;
      return !BY_PLAYER.includes(proxy.proxyName) && held(proxy) !== held(new Type(proxy.proxyName));
    })
    .map(held);
