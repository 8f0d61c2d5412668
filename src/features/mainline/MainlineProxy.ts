import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { SocketMgr } from '#framework/net/SocketMgr';
import { CmdCode } from '#protocol/codes';

/** Where the player stands in the story. */
export class MainlineProxy extends BaseProxy {
  static override readonly NAME: string = 'MainlineProxy';

  static get re(): MainlineProxy {
    return proxyOf(this);
  }

  /** 100 x chapter + level. */
  private stageId = 0;

  override clear(): void {
    this.stageId = 0;
  }

  async requestSceneInfo(): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.MainGetCurrentStage);
    this.stageId = answer.stageId;
    EventCenter.eventAll(CmdCode.MainGetCurrentStage, answer);
  }

  getCurrentRefId(): number {
    return this.stageId;
  }

  getCurrentChapterId(): number {
    return Math.floor(this.stageId / 100);
  }

  getCurrentLevelId(): number {
    return this.stageId % 100;
  }
}
