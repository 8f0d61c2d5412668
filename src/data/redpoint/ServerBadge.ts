import type { CmdRedPointType } from '#protocol/net';
import { RPBaseCtrl, type RPCtrlCollectVO } from './RPBaseCtrl';
import { RPPathMgr } from './RPPathMgr';

/** The badge of a function that the server decides. */
export class ServerBadge extends RPBaseCtrl {
  constructor(
    private readonly fnId: number,
    private readonly type: CmdRedPointType,
  ) {
    super();
  }

  get path(): string {
    return RPPathMgr.prePath(this.fnId);
  }

  updateRed(show: boolean): void {
    this.toggle(show, this.path);
  }

  override collect(): RPCtrlCollectVO {
    return { ...super.collect(), server: { [this.type]: ({ show }) => this.updateRed(show) } };
  }
}
