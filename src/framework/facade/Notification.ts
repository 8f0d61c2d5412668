import type { Node } from '#engine/Node';

/** Name of a notification, or the code of a message. Compared as text: 7 equals "7". */
export type NotificationName = string | number;

export interface Notification<T = any> {
  readonly name: string;
  readonly body: T;
  readonly type: string | undefined;
}

/** Handles one notification: each one gets a new instance. */
export interface Command {
  execute(notification: Notification): void;
}

export type CommandClass = new () => Command;

export interface Mediator {
  readonly mediatorName: string;
  /** Root node of the view. Missing if the mediator shows nothing. */
  getViewComponent?(): Node;
  listNotificationInterests(): readonly NotificationName[];
  handleNotification(notification: Notification): void;
  onRegister(): void;
  onRemove(): void;
}
