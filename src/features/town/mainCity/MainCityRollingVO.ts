import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';

export enum ERollingLabel {
  none = 0,
  thisServer = 1,
  crossServer = 2,
}

/** Page of the main city's banner for a running rank contest. */
export class MainCityRollingVO {
  constructor(
    /** Id of the contest's activity, which opens when the player taps the page. */
    readonly uuid: string,
    private readonly fnId: number,
    /** Server time in milliseconds at which the contest ends, or 0 for a contest without an end. */
    readonly endTime: number,
    readonly imgSkin: string,
    readonly label: ERollingLabel,
    readonly name = '',
  ) {}

  get isEnd(): boolean {
    return this.endTime > 0 && this.endTime <= TimerUtils.serverTime;
  }

  /** Whether the game feature of this contest is unlocked. If not, the banner hides this page. */
  get isOpen(): boolean {
    return gameHooks.functionClosed(this.fnId) === '';
  }

  /** Id of the navigation target that opens the page's rank contest, or 0 if there is none. */
  get getWayRefId(): number {
    return FunctionOpenRefMgr.it.getFunctionOpenRefById(this.fnId)?.getWayRefId ?? 0;
  }
}
