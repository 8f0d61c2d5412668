import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import { AppFacade } from '../facade/AppFacade';
import type { EventArgs, EventHandlers, Name } from '../facade/EventMap';
import type { Mediator, Notification, NotificationName } from '../facade/Notification';

/**
 * Base class of scripts that are attached to a node and receive notifications. If the script's name begins with "#",
 * several instances can exist: each further one gets a number after the name.
 */
export abstract class SMediator extends Script implements Mediator {
  static readonly NAME: string = '';
  mediatorName = (this.constructor as typeof SMediator).NAME;

  get view(): Node {
    return this.owner;
  }
  getViewComponent(): Node {
    return this.owner;
  }
  getMediatorName(): string {
    return this.mediatorName;
  }

  override onAwake(): void {
    if (this.mediatorName.startsWith('#')) this.mediatorName = AppFacade.it.fixedMediatorName(this.mediatorName);
    this.onBeforeRegister();
    if (!this.mediatorName || !this.owner) throw new Error('The mediatorName and viewComponent is necessary!');
    AppFacade.it.registerMediator(this);
  }

  override onDestroy(): void {
    AppFacade.it.removeMediator(this.mediatorName);
  }

  private table: EventHandlers | null = null;

  protected listens(): EventHandlers {
    return {};
  }
  private get handlers(): EventHandlers {
    this.table ??= this.listens();
    return this.table;
  }
  listNotificationInterests(): readonly NotificationName[] {
    return Object.keys(this.handlers);
  }
  handleNotification({ name, body, type }: Notification): void {
    const handlers = this.handlers as Readonly<Record<string, (body: unknown, type?: string) => void>>;
    handlers[name]?.call(this, body, type);
  }
  onBeforeRegister(): void {}
  onRegister(): void {}
  onRemove(): void {}

  protected sendNotification<N extends Name>(name: N, ...said: EventArgs<N>): void {
    AppFacade.it.sendNotification(name, ...said);
  }
}
