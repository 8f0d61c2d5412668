import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { request } from '#framework/net/request';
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

  requestSceneInfo = () =>
    request(CmdCode.MainGetCurrentStage, null, ({ stageId }) => {
      this.stageId = stageId;
    });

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
