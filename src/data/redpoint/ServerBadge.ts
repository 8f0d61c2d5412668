import type { CmdRedPointType } from '#protocol/net';
import { RPBaseCtrl, type RPCtrlCollectVO } from './RPBaseCtrl';
import { RPPathMgr } from './RPPathMgr';

/** A badge that the server decides: that of a function, or of a control below it. */
export class ServerBadge extends RPBaseCtrl {
  constructor(
    private readonly fnId: number,
    readonly type: CmdRedPointType,
    private readonly control = '',
  ) {
    super();
  }

  get path(): string {
    const path = RPPathMgr.prePath(this.fnId);
    return this.control ? RPPathMgr.p2(path, this.control) : path;
  }

  updateRed(show: boolean): void {
    this.toggle(show, this.path);
  }

  override collect(): RPCtrlCollectVO {
    return { ...super.collect(), server: { [this.type]: ({ show }) => this.updateRed(show) } };
  }
}
