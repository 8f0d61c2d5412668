import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { ZodiacMgr } from './ZodiacMgr';

/** Requests the levels of the player's stars, and upgrades them. */
export class ZodiacProxy extends BaseProxy {
  static override readonly NAME: string = 'ZodiacProxy';
  declare static readonly re: ZodiacProxy;

  sendZodiacInfo = () =>
    request(CmdCode.ZodiacInfo, null, ({ list }) => {
      for (const { refId, points } of list) {
        for (const { pointRefId, level } of points) ZodiacMgr.it.updatePointLevel(refId, pointRefId, level);
      }
    });

  async sendZodiacPointLevelUp(refId: number, pointRefId: number): Promise<void> {
    await request(CmdCode.ZodiacPointLevelUp, { refId, pointRefId }, (answer) =>
      ZodiacMgr.it.updatePointLevel(answer.refId, answer.pointRefId, answer.level),
    );
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
  }

  override clear(): void {
    ZodiacMgr.it.clear();
  }
}
