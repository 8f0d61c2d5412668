import { Dispatcher } from '#engine/Dispatcher';
import { hooks } from '#engine/hooks';
import type { Node } from '#engine/Node';
import { EVZFnId, EVZWinType } from '../jump/fnIds';
import { ViewLog } from '../log/loggers';
import { singleton } from '../singleton';
import type { BaseProxy } from './BaseProxy';
import { EventCenter } from './EventCenter';
import type { EventBody, EventHandlers, Name, Said } from './EventMap';
import { Listeners } from './Listeners';
import type { CommandClass, Mediator, Notification, NotificationName } from './Notification';
import { getOpenName } from './VZNotifyName';

/** Knows every proxy, command and open view, and carries the notifications between them. */
export class AppFacade {
  static get it(): AppFacade {
    return singleton(this);
  }

  /** A channel of its own for frequent events: taps, map movement, memory warnings. */
  readonly dsp = new Dispatcher();
  private readonly proxies = new Map<string, BaseProxy>();
  private readonly commands = new Map<string, CommandClass>();
  private readonly mediators = new Map<string, Mediator>();
  /** What views, scripts and controls hear, whether it is announced as a notification, as an event or as both. */
  readonly news = new Listeners();
  /** What features show once everybody heard. */
  readonly after = new Listeners();
  /** What features ask for anew when the server refuses a request. */
  readonly refused = new Listeners();

  constructor() {
    hooks.ended = (owner) => this.news.release(owner);
  }

  static get dsp(): Dispatcher {
    return AppFacade.it.dsp;
  }

  /** Replaces a proxy of the same name, in its place. */
  registerProxy(proxy: BaseProxy): void {
    this.proxies.set(proxy.proxyName, proxy);
    proxy.onRegister();
  }

  retrieveProxy(name: string): BaseProxy | undefined {
    return this.proxies.get(name);
  }

  /** In the order in which each name was first registered. */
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

  /** Does nothing when the name is taken. */
  registerMediator(mediator: Mediator): void {
    if (this.mediators.has(mediator.mediatorName)) return;
    this.mediators.set(mediator.mediatorName, mediator);
    for (const name of new Set(mediator.listNotificationInterests().map(String))) {
      this.news.add(mediator, name, (body, type) => mediator.handleNotification({ name, body, type }));
    }
    try {
      mediator.onRegister();
    } catch (error) {
      // Half a view would stay for good: nothing could open or close it.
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

  /** For a view that is on its way out: nothing that comes now concerns it, or its pages. */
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

  /** The name itself, or followed by the first free number. */
  fixedMediatorName(name: string): string {
    let free = name;
    for (let i = 1; this.mediators.has(free); i++) free = name + i;
    return free;
  }

  /** As `eventAll`, but those who listen to the event get a list as one value, too. */
  tell<N extends Name>(name: N, ...said: Said<N>): void {
    this.sendNotification(name, ...said);
    EventCenter.raise(name, [said[0]]);
  }

  /** For scripts and controls; what a destroyed one hears ends with it. */
  listen(owner: object, listens: EventHandlers): void {
    for (const [name, handler] of Object.entries<any>(listens)) this.news.add(owner, name, handler);
  }

  /** Runs the bound command, tells every view that listens, and shows what follows, before it returns. */
  sendNotification<N extends Name>(name: N, ...[body, type]: Said<N>): void {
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

  /** The notification, delivered whole, then the global event of that name. */
  eventAll<N extends Name>(name: N, ...said: Said<N>): void {
    this.sendNotification(name, ...said);
    EventCenter.raise(name, said[0]);
  }

  wait<N extends Name>(name: N, caller: unknown, test: (data: EventBody<N>) => boolean): Promise<EventBody<N>> {
    return EventCenter.wait(name, caller, test);
  }

  /** Opens one of the framework's own windows; the command bound to its open name gets the jump as body. */
  sendJumpByFnId(fnId: EVZFnId, data?: unknown): void {
    const name = getOpenName(EVZWinType[EVZFnId[fnId] as keyof typeof EVZWinType]);
    const jump: Jump = { fnId, data };
    if (this.hasCommand(name)) this.sendNotification(name, jump);
    else ViewLog.error('没监听这个winType的命令或跳转表relateId字段配置不对', name);
  }
}

export interface Jump<T = any> {
  readonly fnId: EVZFnId;
  readonly data: T;
}
