import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import { AppFacade } from '../facade/AppFacade';
import type { Mediator, Notification, NotificationName } from '../facade/Notification';

/** A behaviour on a node that also hears notifications. A name that begins with "#" is made unique. */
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

  listNotificationInterests(): readonly NotificationName[] {
    return [];
  }
  handleNotification(_notification: Notification): void {}
  onBeforeRegister(): void {}
  onRegister(): void {}
  onRemove(): void {}

  protected sendNotification(name: NotificationName, body?: unknown, type?: string): void {
    AppFacade.it.sendNotification(name, body, type);
  }
}
