import { badgeControllers } from '#data/redpoint/badgeControllers';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, registerProxies } from '#framework/facade/BaseProxy';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { BeMgr } from '#platform/behaviour/BeMgr';
import type { Feature } from '#platform/Feature';
import { OffLineUtils } from '#platform/notice/OffLineUtils';
import { proxyNames } from './proxyNames';

/** Registers empty proxies in the order of `proxyNames`. Features replace them later, but keep the order. */
export function registerPlaceholders(): void {
  for (const name of proxyNames) AppFacade.it.registerProxy(new PlaceholderProxy(name));
}

class PlaceholderProxy extends BaseProxy {}

/** Registers a feature's proxies, commands, navigation targets, badges and popups, and calls its `plug`. */
export function registerFeature(feature: Feature): void {
  const { proxies = [], commands = [], ways = {}, badges = [], popups = {}, after = {}, refused = {}, plug } = feature;
  const stranger = proxies.find(({ NAME }) => !proxyNames.includes(NAME));
  if (stranger) throw new Error(`${stranger.NAME} is missing in src/boot/proxyNames.ts`);
  registerProxies(proxies);
  for (const [command, ...names] of commands) {
    for (const name of names) AppFacade.it.registerCommand(name, command);
  }
  GetWayMgr.it.add(ways);
  badgeControllers.push(...badges);
  OffLineUtils.add(popups);
  for (const [name, follow] of Object.entries<any>(after)) {
    AppFacade.it.after.add(feature, name, (body, type) =>
      BeMgr.it.causedBy(body?.operationId, () => follow(body, type)),
    );
  }
  for (const [code, askAnew] of Object.entries<any>(refused)) AppFacade.it.refused.add(feature, code, askAnew);
  plug?.();
}
