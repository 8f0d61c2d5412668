import { AppFacade } from '#framework/facade/AppFacade';
import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { QvRedPointMediator } from './QvRedPointMediator';

/** Starts updating the badges (red dots on icons) at login, and stops at logout. */
export class GameLogicCmd implements Command {
  execute({ name }: Notification): void {
    if (name === NotifyName.GameRedPointInit) AppFacade.it.registerMediator(new QvRedPointMediator());
    if (name === NotifyName.GameRedPointClear) AppFacade.it.removeMediator(QvRedPointMediator.NAME);
  }
}
