import type { RPBaseCtrl } from '#data/redpoint/RPBaseCtrl';
import type { ProxyClass } from '#framework/facade/BaseProxy';
import type { EventHandlers } from '#framework/facade/EventMap';
import type { CommandClass, NotificationName } from '#framework/facade/Notification';
import type { Ways } from '#framework/jump/GetWayMgr';
import type { Req, ReqCode } from '#protocol/pairs';
import type { LoginRequest } from './hooks';
import type { LoginPopups } from './notice/OffLineUtils';

/** All that a feature plugs in. */
export interface Feature {
  readonly proxies?: readonly ProxyClass[];
  /** The notifications that each command answers. */
  readonly commands?: readonly (readonly [CommandClass, ...NotificationName[]])[];
  /** Where obtain ways lead. */
  readonly ways?: Ways;
  readonly badges?: readonly RPBaseCtrl[];
  /** Requests that fill the feature's data after a login. A feature's place in the order is kept for its codes. */
  readonly login?: Readonly<Partial<Record<ReqCode, Omit<LoginRequest, 'name'>>>>;
  /** What opens by itself once the player has come in, if it is due: one after another. */
  readonly popups?: LoginPopups;
  /** What an answer or a broadcast leads to on the screen, once everybody heard it. */
  readonly after?: EventHandlers;
  /**
   * What she is shown anew when the server refuses a request: others may have taken what it was about, or may have
   * gone, of which nobody told. So what is gone leaves her screen with the first refusal.
   */
  readonly refused?: { readonly [C in ReqCode]?: (asked: Req<C>) => unknown };
  /** Fills what lower rooms ask of this feature. */
  plug?(): void;
}
