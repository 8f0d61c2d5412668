import { Dispatcher } from '#engine/Dispatcher';
import { hooks } from '#engine/hooks';
import type { Node } from '#engine/Node';
import { EVZFnId, EVZWinType } from '../jump/fnIds';
import { ViewLog } from '../log/loggers';
import { singleton } from '../singleton';
import type { BaseProxy } from './BaseProxy';
import { EventCenter } from './EventCenter';
import type { EventArgs, EventBody, EventHandlers, Name } from './EventMap';
import { Listeners } from './Listeners';
import type { CommandClass, Mediator, Notification, NotificationName } from './Notification';
import { getOpenName } from './VZNotifyName';

/** Registry of all proxies, commands and open views. Delivers notifications to them. */
export class AppFacade {
  static get it(): AppFacade {
    return singleton(this);
  }

  /** Separate dispatcher for frequent events, such as taps, map movement and memory warnings. */
  readonly dsp = new Dispatcher();
  private readonly proxies = new Map<string, BaseProxy>();
  private readonly commands = new Map<string, CommandClass>();
  private readonly mediators = new Map<string, Mediator>();
  /** Handlers for notifications and global events, registered by views, scripts and controls. */
  readonly news = new Listeners();
  /** Notification handlers that run last, after those in `news`. They open reward dialogs, for example. */
  readonly after = new Listeners();
  /** Handlers that reload data after the server has refused a request, by request code. */
  readonly refused = new Listeners();

  constructor() {
    hooks.ended = (owner) => this.news.release(owner);
  }

  static get dsp(): Dispatcher {
    return AppFacade.it.dsp;
  }

  /** Registers a proxy. If another proxy has the same name, the new one replaces it at its position in `allProxies`. */
  registerProxy(proxy: BaseProxy): void {
    this.proxies.set(proxy.proxyName, proxy);
    proxy.onRegister();
  }

  retrieveProxy(name: string): BaseProxy | undefined {
    return this.proxies.get(name);
  }

  /** Proxies in the order in which their names were first registered. */
  get allProxies(): readonly BaseProxy[] {
    return [...this.proxies.values()];
  }

  registerCommand(name: NotificationName, command: CommandClass): void {
    this.commands.set(String(name), command);
  }

  removeCommand(name: NotificationName): void {
    this.commands.delete(String(name));
  }

  hasCommand(name: NotificationName): boolean {
    return this.commands.has(String(name));
  }

  /** Registers a mediator and its notification handlers. Does nothing if the mediator's name is already taken. */
  registerMediator(mediator: Mediator): void {
    if (this.mediators.has(mediator.mediatorName)) return;
    this.mediators.set(mediator.mediatorName, mediator);
    for (const name of new Set(mediator.listNotificationInterests().map(String))) {
      this.news.add(mediator, name, (body, type) => mediator.handleNotification({ name, body, type }));
    }
    try {
      mediator.onRegister();
    } catch (error) {
      // Remove the mediator that failed to start. Otherwise, its name would stay taken, and nothing could close its
      // view.
      this.removeMediator(mediator.mediatorName);
      throw error;
    }
  }

  removeMediator(name: string): Mediator | undefined {
    const mediator = this.mediators.get(name);
    if (!mediator) return undefined;
    this.mediators.delete(name);
    this.news.release(mediator);
    mediator.onRemove();
    return mediator;
  }

  /** Stops sending notifications to a view that is closing, and to the pages inside the view. */
  silence(view: Node): void {
    for (const mediator of this.mediators.values()) {
      if (view.contains(mediator.getViewComponent?.() ?? null)) this.news.release(mediator);
    }
  }

  retrieveMediator(name: string): Mediator | undefined {
    return this.mediators.get(name);
  }

  hasMediator(name: string): boolean {
    return this.mediators.has(name);
  }

  get mediatorCount(): number {
    return this.mediators.size;
  }

  /** Returns a mediator name that isn't taken yet: the given name, or the name with the lowest free number appended. */
  fixedMediatorName(name: string): string {
    let free = name;
    for (let i = 1; this.mediators.has(free); i++) free = name + i;
    return free;
  }

  /** Sends a notification and raises the event of the same name. Event listeners get a list as a single argument. */
  tell<N extends Name>(name: N, ...said: EventArgs<N>): void {
    this.sendNotification(name, ...said);
    EventCenter.raise(name, [said[0]]);
  }

  /**
   * Registers handlers for notifications and events. If the owner is a script or control, the handlers are removed when
   * the owner is destroyed.
   */
  listen(owner: object, listens: EventHandlers): void {
    for (const [name, handler] of Object.entries<any>(listens)) this.news.add(owner, name, handler);
  }

  /** Runs the command of a notification, then the handlers in `news` (views and controls), then those in `after`. */
  sendNotification<N extends Name>(name: N, ...[body, type]: EventArgs<N>): void {
    const notification: Notification = { name: String(name), body, type };
    const command = this.commands.get(notification.name);
    try {
      if (command) new command().execute(notification);
    } catch (error) {
      hooks.failed(error, `command ${notification.name}`);
    }
    this.news.tell(notification.name, body, type);
    this.after.tell(notification.name, body, type);
  }

  /**
   * Sends a notification and raises the event of the same name. Event listeners get each element of a list as a
   * separate argument; use `tell` to pass the list as a single argument.
   */
  eventAll<N extends Name>(name: N, ...said: EventArgs<N>): void {
    this.sendNotification(name, ...said);
    EventCenter.raise(name, said[0]);
  }

  wait<N extends Name>(name: N, caller: unknown, test: (data: EventBody<N>) => boolean): Promise<EventBody<N>> {
    return EventCenter.wait(name, caller, test);
  }

  /** Opens one of the framework's windows, such as the login. Logs an error if the window has no command. */
  sendJumpByFnId(fnId: EVZFnId, data?: unknown): void {
    const name = getOpenName(EVZWinType[EVZFnId[fnId] as keyof typeof EVZWinType]);
    const jump: OpenWindowRequest = { fnId, data };
    if (this.hasCommand(name)) this.sendNotification(name, jump);
    else ViewLog.error('没监听这个winType的命令或跳转表relateId字段配置不对', name);
  }
}

/** Data of an `OpenView_…` notification, which opens one of the framework's own windows. */
export interface OpenWindowRequest<T = any> {
  readonly fnId: EVZFnId;
  readonly data: T;
}
