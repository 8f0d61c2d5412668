import type { RPBaseCtrl } from '#data/redpoint/RPBaseCtrl';
import type { ProxyClass } from '#framework/facade/BaseProxy';
import type { EventHandlers } from '#framework/facade/EventMap';
import type { CommandClass, NotificationName } from '#framework/facade/Notification';
import type { NavigationActions } from '#framework/jump/GetWayMgr';
import type { Req, ReqCode } from '#protocol/pairs';
import type { LoginRequest } from './hooks';
import type { LoginPopups } from './notice/OffLineUtils';

/** Definition of a game feature. Its parts are registered at start-up by `registerFeature`. */
export interface Feature {
  readonly proxies?: readonly ProxyClass[];
  /** Commands, each with the notifications that run it. */
  readonly commands?: readonly (readonly [CommandClass, ...NotificationName[]])[];
  /** Navigation targets that this feature provides, by id. A target opens a view or calls a function. */
  readonly ways?: NavigationActions;
  readonly badges?: readonly RPBaseCtrl[];
  /**
   * Requests that load the feature's data after a login, by command code. `src/boot/loginRequests.ts` defines their
   * order.
   */
  readonly login?: Readonly<Partial<Record<ReqCode, Omit<LoginRequest, 'name'>>>>;
  /** Popups that may open after a login, one after another. */
  readonly popups?: LoginPopups;
  /** Handlers that open or update views after a response or broadcast. They run after all other listeners. */
  readonly after?: EventHandlers;
  /**
   * Handlers that refresh the displayed data when the server refuses a request. Another player may have changed the
   * data, and the server doesn't broadcast every change.
   */
  readonly refused?: { readonly [C in ReqCode]?: (asked: Req<C>) => unknown };
  /** Assigns functions of this feature to hooks, such as `kitHooks`, because shared code can't import features. */
  plug?(): void;
}
