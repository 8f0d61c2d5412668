import type { Node } from '#engine/Node';

/** Command codes are numbers; names are compared as text. */
export type NotificationName = string | number;

export interface Notification<T = any> {
  readonly name: string;
  readonly body: T;
  readonly type: string | undefined;
}

/** A fresh one runs for each notification that it is bound to. */
export interface Command {
  execute(notification: Notification): void;
}

export type CommandClass = new () => Command;

export interface Mediator {
  readonly mediatorName: string;
  /** Where it stands; some are not to be seen. */
  getViewComponent?(): Node;
  listNotificationInterests(): readonly NotificationName[];
  handleNotification(notification: Notification): void;
  onRegister(): void;
  onRemove(): void;
}
