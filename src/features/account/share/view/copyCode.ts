import { Language } from '#framework/Language';
import { GameMgr } from '#platform/procedure/GameMgr';
import { WxShareMgr } from '../WxShareMgr';

/** Her own code, to be sent to friends. */
export const copyCode = (): void => GameMgr.it.copyText2Clipboard(WxShareMgr.it.InvitationCode, Language.zz22);
