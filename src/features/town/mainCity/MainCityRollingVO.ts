import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';

export enum ERollingLabel {
  none = 0,
  thisServer = 1,
  crossServer = 2,
}

/** One page of the banner: a contest that runs now. */
export class MainCityRollingVO {
  constructor(
    /** Of the activity, to which a tap leads. */
    readonly uuid: string,
    private readonly fnId: number,
    /** 0 when it never ends. */
    readonly endTime: number,
    readonly imgSkin: string,
    readonly label: ERollingLabel,
    readonly name = '',
  ) {}

  get isEnd(): boolean {
    return this.endTime > 0 && this.endTime <= TimerUtils.serverTime;
  }

  /** Who can't take part yet needn't hear of it. */
  get isOpen(): boolean {
    return gameHooks.functionClosed(this.fnId) === '';
  }

  /** 0 without a function to lead to. */
  get getWayRefId(): number {
    return FunctionOpenRefMgr.it.getFunctionOpenRefById(this.fnId)?.getWayRefId ?? 0;
  }
}
