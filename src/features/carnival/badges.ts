import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdRedPointType } from '#protocol/net';

export const sevenHappyCtrl = new ServerBadge(eOpenRefId.sevenHappy, CmdRedPointType.SevenHappyRed);
