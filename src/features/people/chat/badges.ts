import { badges } from '#data/redpoint/badges';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { ChatPrivateProxy } from './ChatPrivateProxy';

/** Badge of the chat. Lit while a private chat has unread messages. */
export const ChatCtrl = badges({
  fnId: eOpenRefId.chat,
  on: [NotifyName.CHAT_GET_PRIVATE_TAB, NotifyName.CHAT_INFO_PRIVATE_UPDATE, CmdCode.ReadPrivateChat],
  lights: {
    chatPrivate: () => OpenMgr.checkOpenId(eOpenRefId.privateChat) && ChatPrivateProxy.re.getPrivateNotReadCount() > 0,
  },
});
