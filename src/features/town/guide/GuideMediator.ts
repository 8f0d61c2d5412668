import { clock } from '#engine/Clock';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import type { Command, Mediator, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GuideMgr } from './GuideMgr';
import { GuideNewRefMgr } from './GuideRefs';

/** Delay in milliseconds before the guide starts, so that the player's tasks and story progress have been loaded. */
const START_DELAY = 200;
/** Limit of the saved number of logins on this device. The guide only checks whether that number is above 1. */
const MAX_VISITS = 3;

/** Starts the guide after login, and forwards its events to `GuideMgr`. Registered until logout. */
export class GuideMediator implements Mediator {
  static readonly NAME = 'GuideMediator';
  readonly mediatorName = GuideMediator.NAME;

  listNotificationInterests(): readonly string[] {
    return [NotifyName.GuideUIShow, NotifyName.GuideNext, NotifyName.GuideEnd];
  }

  handleNotification({ name, body }: Notification): void {
    if (name === NotifyName.GuideUIShow) GuideMgr.it.run();
    else if (name === NotifyName.GuideNext) GuideMgr.it.next(body);
    else GuideMgr.it.end();
  }

  onRegister(): void {
    UserLocalStore.setGetInfoGuideNum(Math.min(UserLocalStore.getGetInfoGuideNum() + 1, MAX_VISITS));
    GuideNewRefMgr.it.init();
    void TaskProxy.re.requestLoginTaskInfo();
    void MainlineProxy.re.requestSceneInfo();
    clock.once(START_DELAY, this, this.start);
  }

  private start(): void {
    GuideMgr.it.start();
    // Open the main city if no step of the guide is active. Otherwise, the guide opens it.
    if (!GuideMgr.it.isActive() && !ViewMgr.it.getMediator('MainCityView')) ViewMgr.it.push('MainCityView');
  }

  onRemove(): void {
    clock.release(this);
    GuideMgr.it.clear();
  }
}

/** Starts the guide at login and stops it at logout. */
export class GuideCmd implements Command {
  execute({ name }: Notification): void {
    if (name === NotifyName.GuideInit) AppFacade.it.registerMediator(new GuideMediator());
    else AppFacade.it.removeMediator(GuideMediator.NAME);
  }
}
