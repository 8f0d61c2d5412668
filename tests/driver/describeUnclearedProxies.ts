import { inspect } from 'node:util';
import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseProxy } from '#framework/facade/BaseProxy';
import { createFreshProxy } from './createFreshProxy';

/**
 * Proxies that keep data after a logout on purpose: which game features were already announced to each player, and
 * which cross-server features are open.
 */
const KEEPS_DATA = ['FuncOpenProxy', 'RemoteProxy'];

const held = (proxy: BaseProxy): string => inspect(proxy, { depth: 5 });

/** Describes the client's data objects (`…Proxy`) that still hold data of the last player after a logout. */
export const describeUnclearedProxies = (): string[] =>
  AppFacade.it.allProxies
    .filter((proxy) => !KEEPS_DATA.includes(proxy.proxyName) && held(proxy) !== held(createFreshProxy(proxy)))
    .map(held);
