import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdRedPointType } from '#protocol/net';

/** Something can be claimed: the server knows before she has looked. */
export const guildMassCtrl = new ServerBadge(eOpenRefId.guildMass, CmdRedPointType.DyGuildTask);
