import { gameHooks } from '#framework/hooks';
import type { CmdRedPointType } from '#protocol/net';
import { RPBaseCtrl, type RPCtrlCollectVO } from './RPBaseCtrl';
import { RPPathMgr } from './RPPathMgr';

/** Badge that the server shows and hides. Belongs to a game feature, or to one `control` in the feature's view. */
export class ServerBadge extends RPBaseCtrl {
  /** Whether the badge is visible according to the last message from the server. */
  private show = false;

  constructor(
    readonly fnId: number,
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
    this.show = show;
    // Keep the badge hidden while its game feature is locked.
    this.toggle(show && !gameHooks.functionClosed(this.fnId), this.path);
  }

  override collect(): RPCtrlCollectVO {
    return {
      uiFnOpen: { [this.fnId]: () => this.updateRed(this.show) },
      server: { [this.type]: ({ show }) => this.updateRed(show) },
    };
  }

  override stop(): void {
    this.show = false;
    super.stop();
  }
}
