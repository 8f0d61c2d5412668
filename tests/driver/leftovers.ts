import { inspect } from 'node:util';
import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseProxy } from '#framework/facade/BaseProxy';
import { unplayed } from './unplayed';

/**
 * Proxies that keep data across logouts: functions already announced to each player, and functions that a server
 * offers.
 */
const MAY_REMEMBER = ['FuncOpenProxy', 'RemoteProxy'];

const held = (proxy: BaseProxy): string => inspect(proxy, { depth: 5 });

/** Descriptions of all proxies that still hold data of the last player after a logout. */
export const leftovers = (): string[] =>
  AppFacade.it.allProxies
    .filter((proxy) => !MAY_REMEMBER.includes(proxy.proxyName) && held(proxy) !== held(unplayed(proxy)))
    .map(held);
