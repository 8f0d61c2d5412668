import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdRedPointType } from '#protocol/net';

export const rechargeEggCtrl = new ServerBadge(eOpenRefId.rechargeEgg, CmdRedPointType.DyRechargeEgg);
