import { inspect } from 'node:util';
import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseProxy } from '#framework/facade/BaseProxy';
import { unplayed } from './unplayed';

/** Remember what each player was told, and which functions a server has. */
const MAY_REMEMBER = ['FuncOpenProxy', 'RemoteProxy'];

const held = (proxy: BaseProxy): string => inspect(proxy, { depth: 5 });

/** After a logout: the proxies that hold something which a new one doesn't. */
export const leftovers = (): string[] =>
  AppFacade.it.allProxies
    .filter((proxy) => !MAY_REMEMBER.includes(proxy.proxyName) && held(proxy) !== held(unplayed(proxy)))
    .map(held);
