import { Language } from '#framework/Language';
import { GameMgr } from '#platform/procedure/GameMgr';
import { WxShareMgr } from '../WxShareMgr';

export const copyInvitationCode = (): void =>
  GameMgr.it.copyText2Clipboard(WxShareMgr.it.InvitationCode, Language.zz22);
