import type { RPBaseCtrl } from '#data/redpoint/RPBaseCtrl';
import type { ProxyClass } from '#framework/facade/BaseProxy';
import type { CommandClass, NotificationName } from '#framework/facade/Notification';
import type { Ways } from '#framework/jump/GetWayMgr';

/** All that a feature plugs in. */
export interface Feature {
  readonly proxies?: readonly ProxyClass[];
  /** The notifications that each command answers. */
  readonly commands?: readonly (readonly [CommandClass, ...NotificationName[]])[];
  /** Where obtain ways lead. */
  readonly ways?: Ways;
  readonly badges?: readonly RPBaseCtrl[];
  /** Fills what lower rooms ask of this feature. */
  plug?(): void;
}
