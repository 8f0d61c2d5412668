import { ResultCodeRefMgr } from '#data/ref/tables/CommonRefs';
import { Markup } from '#engine/text/markup';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { CmdCode } from '#protocol/codes';
import type { CmdErrorCodeBC } from '#protocol/net';

/** Shows errors that the server reports outside of a response. */
export class ErrorCodeProxy extends BaseProxy {
  static override readonly NAME: string = 'ErrorCodeProxy';

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.ErrorCode, this, this.postErrorCode);
  }

  private postErrorCode(message: CmdErrorCodeBC): void {
    const { ErrorCode: code, contents } = message;
    const tip = ResultCodeRefMgr.it.getResultCodeRefById(code)?.tip;
    gameHooks.showTips(tip ? HtmlTextUtil.format(Markup.ours(tip), contents.join()) : `${Language.p161}-${code}`);
    // Notify open views, which may have to refresh after an error.
    AppFacade.it.tell(CmdCode.ErrorCode, message);
  }
}
