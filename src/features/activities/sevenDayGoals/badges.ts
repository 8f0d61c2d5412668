import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdRedPointType } from '#protocol/net';

export const sevenDayActivityCtrl = new ServerBadge(eOpenRefId.sevenDayActivity, CmdRedPointType.SevenDayActivityRed);
