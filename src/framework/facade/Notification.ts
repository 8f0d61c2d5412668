import type { Node } from '#engine/Node';

/** Name of a notification, or the code of a server message. 7 and "7" are the same name. */
export type NotificationName = string | number;

export interface Notification<T = any> {
  readonly name: string;
  readonly body: T;
  readonly type: string | undefined;
}

/** Handles a notification. A new instance is created for each notification. */
export interface Command {
  execute(notification: Notification): void;
}

export type CommandClass = new () => Command;

export interface Mediator {
  readonly mediatorName: string;
  /** Root node of the view. Mediators without a view don't implement this. */
  getViewComponent?(): Node;
  listNotificationInterests(): readonly NotificationName[];
  handleNotification(notification: Notification): void;
  onRegister(): void;
  onRemove(): void;
}
